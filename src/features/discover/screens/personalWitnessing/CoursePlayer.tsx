import { useState } from 'react'
import { View } from 'react-native'

import { IconButton } from '@/components/controls/IconButton'
import { config } from '@/config'
import type { PersonalWitnessingItem } from '@/core/records/film'
import { isRecord } from '@/core/utils/isRecord'
import { translateText } from '@/i18n/translate'
import { WebView } from '@/platform/webView/WebView'
import { queryText } from '@/services/urls'
import { retryFailed, useOnRetry } from '@/store/shared/hooks/useOnRetry'
import { makeStyles } from '@/theme/makeStyles'

const PLAYER_OPTIONS = { pip: 0, playsinline: 1, responsive: true, transcript: false }

function getPlayerUrl({ videoId, hash }: PersonalWitnessingItem) {
  const query = queryText({ video: videoId, ...PLAYER_OPTIONS, ...(hash && { h: hash }) })
  return `${config.videoPlayerUrl}?${query}`
}

function isEnded(data: unknown) {
  try {
    const message: unknown = typeof data === 'string' ? JSON.parse(data) : data
    return isRecord(message) && message.event === 'ended'
  } catch {
    // The player may post texts that are not its events.
    return false
  }
}

interface Props {
  course: PersonalWitnessingItem
  onEnded: () => void
}

/** The video host's player for one course. */
export function CoursePlayer({ course, onEnded }: Props) {
  const styles = useStyles()
  const [hasFailed, setHasFailed] = useState(false)
  useOnRetry(() => setHasFailed(false))

  return (
    <View style={[styles.box, hasFailed && styles.centred]}>
      {hasFailed ? (
        <IconButton name="replay" aria-label={translateText('tryAgain')} onPress={retryFailed} />
      ) : (
        <WebView
          url={getPlayerUrl(course)}
          title={course.title}
          onMessage={(data) => isEnded(data) && onEnded()}
          onFailure={() => setHasFailed(true)}
        />
      )}
    </View>
  )
}

const useStyles = makeStyles((colors) => ({
  box: {
    height: 130,
    aspectRatio: 9 / 16,
    borderRadius: 10,
    overflow: 'hidden',
    backgroundColor: colors.panel,
  },
  centred: { alignItems: 'center', justifyContent: 'center' },
}))
