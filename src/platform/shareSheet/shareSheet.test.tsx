import { Share } from 'react-native'

import { delay } from '@/core/utils/delay'

import { modalStack } from '../modal/modalStack'
import { openShareSheet } from './shareSheet.native'

test('on iOS the share sheet waits until the menu that offered it has faded out', async () => {
  const share = jest
    .spyOn(Share, 'share')
    .mockResolvedValue({ action: Share.sharedAction, activityType: undefined })
  modalStack.put({ id: 'menu', content: null })
  modalStack.remove('menu')

  const result = openShareSheet({ title: 'John 3', message: 'https://example.org', tintColor: '' })
  await delay(0)
  expect(share).not.toHaveBeenCalled()

  modalStack.endDismissal()
  expect(await result).toBe('shared')
})
