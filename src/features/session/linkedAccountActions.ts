import { action } from '@/core/actions'
import type { SocialProviderTypes } from '@/core/appTypes'
import { ignoreMissing } from '@/core/failure'
import { createThunk } from '@/core/thunkUtils'
import type { SocialProof } from '@/services/api/accountFunctions'
import { requireUserId } from '@/store/shared/selectors'

export const getAccounts = createThunk({
  onStart: async (_: void, { api, getState }) =>
    (await api.accountsGet(requireUserId(getState())).catch(ignoreMissing)) ?? [],
  actions: [
    () => action('ACCOUNTS_START', {}),
    (accounts) => action('ACCOUNTS_SUCCESS', { accounts }),
    (error) => action('ACCOUNTS_FAILED', { error }),
  ],
})

/** Links a provider's identity to the signed-in user. */
export const createAccount = createThunk({
  onStart: (proof: SocialProof, { api, getState }) =>
    api.accountCreate(requireUserId(getState()), proof),
  actions: [
    ({ socialProviderId }) => action('ACCOUNTS_START', { providerId: socialProviderId }),
    (account, { socialProviderId }) =>
      action('ACCOUNTS_SUCCESS', { accounts: [account], providerId: socialProviderId }),
    (error, { socialProviderId }) =>
      action('ACCOUNTS_FAILED', { error, providerId: socialProviderId }),
  ],
})

/** Unlinks a provider. */
export const deleteAccount = createThunk({
  onStart: ({ providerId }: { providerId: SocialProviderTypes }, { api, getState }) =>
    api.accountDelete(requireUserId(getState()), providerId).catch(ignoreMissing),
  actions: [
    ({ providerId }) => action('ACCOUNTS_START', { providerId }),
    (_, { providerId }) => action('ACCOUNTS_DELETE_SUCCESS', { providerId }),
    (error, { providerId }) => action('ACCOUNTS_FAILED', { error, providerId }),
  ],
})
