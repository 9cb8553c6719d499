import { ShareTypes } from '@/core/appTypes'
import type { FilmClip } from '@/core/records/film'
import { getBibleLocationDescription } from '@/core/utils/getBibleLocationDescription'
import { translateText } from '@/i18n/translate'

import { share } from './share'

export function shareVideo({ video, title }: { video: FilmClip; title?: string }) {
  return share({
    type: ShareTypes.VIDEO,
    id: video.path || video.fileName || '',
    title: `${title || getBibleLocationDescription(video)} - ${translateText('filmClips')}`,
    metadata: { params: { film: video } },
  })
}
