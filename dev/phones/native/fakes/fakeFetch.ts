import type { Bridge } from '../bridge'
import { Emitter } from '../Emitter'

interface Init {
  method: string
  headers: [string, string][]
}

const SHORT_BODY = 2048

/** The native half of Expo's `fetch`. Requests really go to the local services. */
export function fakeFetch(bridge: Bridge) {
  /** An app that has quit never hears how its requests ended. */
  const whileRunning = <T>(work: Promise<T>) =>
    work.finally(() => (bridge.quitSignal.aborted ? new Promise(() => undefined) : undefined))

  class NativeResponse extends Emitter {
    received = new Response()

    get status() {
      return this.received.status
    }
    get url() {
      return this.received.url
    }
    get _rawHeaders() {
      return [...this.received.headers]
    }
    text() {
      return whileRunning(this.received.text())
    }
    arrayBuffer() {
      return whileRunning(this.received.arrayBuffer())
    }
    async startStreaming() {
      // A short body has arrived by now, and is handed over whole instead of through events.
      const length = Number(this.received.headers.get('content-length'))
      if (length > 0 && length < SHORT_BODY)
        return new Uint8Array(await whileRunning(this.received.arrayBuffer()))

      const write = (chunk: unknown) =>
        bridge.call(() => this.emit('didReceiveResponseData', chunk))
      this.received.body?.pipeTo(new WritableStream({ write })).then(
        () => bridge.call(() => this.emit('didComplete')),
        (error) => bridge.call(() => this.emit('didFailWithError', String(error))),
      )
      return null
    }
    cancelStreaming() {
      this.removeAllListeners('didReceiveResponseData')
    }
  }

  class NativeRequest {
    private readonly cancelling = new AbortController()

    constructor(private readonly response: NativeResponse) {}

    async start(url: string, { method, headers }: Init, body: Uint8Array | null) {
      const signal = AbortSignal.any([this.cancelling.signal, bridge.quitSignal])
      const request = { method, headers, signal, body: body && Buffer.from(body) }
      this.response.received = await whileRunning(fetch(bridge.localUrl(url), request))
    }
    cancel() {
      this.cancelling.abort()
    }
  }

  bridge.addExpoModule('ExpoFetchModule', { NativeRequest, NativeResponse })
}
