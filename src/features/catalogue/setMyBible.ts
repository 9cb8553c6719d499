import { action } from '@/core/actions'
import { events, fireEvent } from '@/core/analytics'
import type { WireBible } from '@/core/records/bible'
import type { AppThunk } from '@/core/thunkUtils'
import { setUserBible } from '@/features/bible/locationActions'
import { getKnownBible } from '@/features/bible/offlineBibleSelectors'
import { getFollowJesusVerses } from '@/features/decision/decisionActions'
import { playerReset } from '@/features/player/playerActions'

export type ListedBible = Pick<WireBible, 'abbr' | 'name'> & Partial<WireBible>

/** Stops the player and changes My Bible at once; the decision's verses follow. */
export const setMyBible =
  ({ abbr, name, vname, language = '', iso = '', filesets }: ListedBible): AppThunk =>
  (dispatch, getState) => {
    fireEvent(events.BIBLE_CHANGED, { id: abbr })
    dispatch(playerReset())
    // What the pressed row knows is all there is if the connection fails now.
    if (!getKnownBible(getState(), abbr)) {
      const bible = { abbr, name, vname, language, iso, filesets }
      dispatch(action('BIBLE_LISTED', { bible }))
    }
    dispatch(setUserBible({ bibleId: abbr }))
    void dispatch(getFollowJesusVerses())
  }
