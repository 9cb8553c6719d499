import { events, fireEvent } from '@/core/analytics'
import type { AppThunk } from '@/core/thunkUtils'
import { setUserBible } from '@/features/bible/locationActions'
import type { LocationChange } from '@/features/bible/tables/locationTable'
import { getFollowJesusVerses } from '@/features/decision/decisionActions'
import { playerReset } from '@/features/player/playerActions'

/** Stops the player and changes My Bible at once; the decision's verses follow. */
export const setMyBible =
  (location: Pick<LocationChange, 'bookId' | 'chapter'> & { bibleId: string }): AppThunk =>
  (dispatch) => {
    fireEvent(events.BIBLE_CHANGED, { id: location.bibleId })
    dispatch(playerReset())
    dispatch(setUserBible(location))
    void dispatch(getFollowJesusVerses())
  }
