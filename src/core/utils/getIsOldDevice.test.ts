/*
 * Tries phones and API levels on both sides of each limit, plus a tablet and unknown hardware.
 */
import { getIsOldDevice } from './getIsOldDevice'

it.each([
  [{ modelId: 'iPhone6,2' }, true],
  [{ modelId: 'iPhone7,1' }, false],
  [{ modelId: 'iPhone14,2' }, false],
  [{ modelId: 'iPad4,1', isTablet: true }, false],
  [{ apiLevel: 25 }, true],
  [{ apiLevel: 26 }, false],
  [{}, false],
])('judges %j', (hardware, isOld) =>
  expect(getIsOldDevice({ isTablet: false, ...hardware })).toBe(isOld),
)
