import { accountFunctions } from './api/accountFunctions'
import { annotationFunctions } from './api/annotationFunctions'
import { discoverFunctions } from './api/discoverFunctions'
import { downloadFunctions } from './api/downloadFunctions'
import { planFunctions } from './api/planFunctions'
import { platformFunctions } from './api/platformFunctions'
import { playlistFunctions } from './api/playlistFunctions'
import type { ApiOptions, GetApiToken } from './requests'

/** Every API call of the app. The store passes it to each thunk as `api`. */
export const createApi = (getApiToken: GetApiToken, options?: ApiOptions) => ({
  ...platformFunctions,
  ...accountFunctions(getApiToken, options),
  ...annotationFunctions(getApiToken, options),
  ...discoverFunctions(getApiToken),
  ...downloadFunctions(getApiToken),
  ...playlistFunctions(getApiToken, options),
  ...planFunctions(getApiToken, options),
})

export type Api = ReturnType<typeof createApi>
