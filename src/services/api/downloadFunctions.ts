import { config } from '@/config'
import { isUnanswered, toFailure } from '@/core/failure'
import type { BookPlace } from '@/core/records/bible'
import type { VerseDownloadItem } from '@/core/records/download'

import {
  defaultHeaders,
  requestAsUser,
  requestMarkup,
  requestPlatform,
  type GetApiToken,
} from '../requests'
import type { SchemaName } from '../schemas'
import { service } from '../service'
import { path, type Query } from '../urls'

/** A whole book unless a chapter is given. */
type FilesetPart = { filesetId: string; bookId: string; chapter?: number }

const toPath = ({ filesetId, bookId, chapter }: FilesetPart) =>
  path`${filesetId}/${bookId}` + (chapter === undefined ? '' : path`/${chapter}`)

export function downloadFunctions(getApiToken: GetApiToken) {
  const fromPlatform = <Name extends SchemaName>(schema: Name, path: string, more?: Query) =>
    service({
      schema,
      path,
      params: { api_token: getApiToken(), v: 4, key: config.platformKey, ...more },
    })

  return {
    downloadVerses: (part: FilesetPart) => fromPlatform('verses', `download/${toPath(part)}`),

    downloadPageList: (part: FilesetPart) =>
      fromPlatform('chapterFiles', `download/${toPath(part)}`, { type: 'text_format' }),

    downloadAudioList: (part: FilesetPart) =>
      fromPlatform('chapterFiles', `download/${toPath(part)}`),

    downloadTimestamps: (part: Required<FilesetPart>) =>
      fromPlatform('timestamps', `timestamps/${toPath(part)}`),

    downloadPage: (url: string) => requestMarkup(url),

    downloadAnnotations: (userId: number, place: BookPlace & { chapter?: number }) =>
      service({
        schema: 'annotations',
        baseUrl: config.appServiceUrl,
        path: path`users/${userId}/annotations`,
        params: {
          bible_id: place.bibleId,
          book_id: place.bookId,
          ...(place.chapter !== undefined && { chapter: place.chapter }),
          v: 4,
          key: config.appServiceKey,
          api_token: getApiToken(),
        },
      }),

    downloadCopyright: (bibleId: string) =>
      service({
        schema: 'copyrights',
        path: path`bibles/${bibleId}/copyright`,
        params: { v: 4, key: config.platformKey },
      }),

    downloadPassageText: (itemId: string) =>
      requestAsUser(getApiToken)({
        schema: 'playlistItemText',
        path: path`playlists/item/${itemId}/text`,
      }),

    /** Where the downloader finds the audio of a passage. Without verses it is the whole chapter. */
    getVerseDownloadFile(item: VerseDownloadItem) {
      const verses = [item.verseStart || '', item.verseEnd || '']
      const passage = [item.filesetId, item.bookId, item.chapter, ...verses]
      const url = config.appServiceUrl + path`/playlists/${passage.join('-')}/item-mp3`
      return { url, headers: defaultHeaders(true) }
    },

    /** Whether the platform itself responds, with whatever status. */
    isPlatformReachable: (bibleId: string) =>
      requestPlatform({ path: path`bibles/${bibleId}` }).then(
        () => true,
        (error: unknown) => !isUnanswered(toFailure(error)),
      ),
  }
}
