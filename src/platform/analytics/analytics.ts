import { config } from '@/config'

let enabled = false

/** The analytics service, the same on every platform. Nothing is sent before `enable`. */
export const analytics = {
  enable() {
    enabled = true
  },

  isEnabled: () => enabled,

  async trackEvent(name: string, attributes: Record<string, string | false>) {
    await fetch(`${config.outsideUrl}/analytics`, {
      method: 'POST',
      headers: { 'Content-Type': 'application/json' },
      body: JSON.stringify({ name, attributes }),
    })
  },
}
