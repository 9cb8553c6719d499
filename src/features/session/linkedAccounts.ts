import { SocialProviderTypes } from '@/core/appTypes'
import type { Failure } from '@/core/failure'
import { createState, failLoad, finishLoad, startLoad, type LoadState } from '@/core/loadState'
import type { ProviderAccount } from '@/core/records/user'
import { createReducer } from '@/core/reducerUtils'

import type { SessionState } from './sessionSlice'

declare module '@/core/actions' {
  interface ActionPayloads {
    // Without a provider, these are about the whole list.
    ACCOUNTS_START: { providerId?: SocialProviderTypes }
    ACCOUNTS_SUCCESS: { accounts: ProviderAccount[]; providerId?: SocialProviderTypes }
    ACCOUNTS_FAILED: { error: Failure; providerId?: SocialProviderTypes }
    ACCOUNTS_DELETE_SUCCESS: { providerId: SocialProviderTypes }
  }
}

export interface LinkedAccount extends Omit<ProviderAccount, 'providerId' | 'providerUserId'> {
  /** The provider's id of the person; absent while the provider is not linked. */
  id?: string
  state: LoadState
}

export type LinkedAccounts = Record<SocialProviderTypes, LinkedAccount> & { state: LoadState }

export const initialLinkedAccounts = (): LinkedAccounts =>
  createState({ google: createState(), facebook: createState(), apple: createState() })

const providers = new Set<string>(Object.values(SocialProviderTypes))

export const linkedAccountsTable = createReducer<SessionState>({
  ACCOUNTS_START({ accounts }, { providerId }) {
    startLoad(providerId ? accounts[providerId].state : accounts.state)
  },
  ACCOUNTS_SUCCESS({ user, accounts: linked }, { accounts, providerId }) {
    // A response that arrives after sign-out must not reach the next user.
    if (user.id === undefined) return

    if (!providerId) {
      // Another device may have removed a link.
      Object.assign(linked, initialLinkedAccounts())
      finishLoad(linked.state)
    }

    for (const { providerId: provider, providerUserId, ...fields } of accounts) {
      if (!providers.has(provider)) continue
      const { state } = linked[provider]
      finishLoad(state)
      linked[provider] = { ...linked[provider], ...fields, id: providerUserId, state }
    }
  },
  ACCOUNTS_FAILED({ accounts }, { error, providerId }) {
    const { state } = providerId ? accounts[providerId] : accounts
    failLoad(state, error)
  },
  ACCOUNTS_DELETE_SUCCESS({ accounts }, { providerId }) {
    accounts[providerId] = createState()
  },
})
