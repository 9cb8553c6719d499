import { action } from '@/core/actions'
import { forgetLastRoute } from '@/core/lastRoute'
import type { AppThunk } from '@/core/thunkUtils'
import { restartApp } from '@/platform/restart/restart'
import { deleteJsonCaches } from '@/store/shared/jsonCaches'

/** Restarts the app without the replaceable data that may have caused a crash. */
export const relaunch = (): AppThunk<Promise<void>> => async (dispatch) => {
  dispatch(action('RELAUNCH'))
  await Promise.all([forgetLastRoute(), deleteJsonCaches()])
  await restartApp()
}
