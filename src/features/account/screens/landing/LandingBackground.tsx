/*
 * Stacks the background from the bottom up: film, still image, shade. The film's first frame sets
 * isVideoLoading to false, which removes the still. Nothing sets it back, so pausing the film
 * through isPlaying does not bring the still back.
 */
import { useState } from 'react'
import { Image, StyleSheet, View } from 'react-native'

import { AfterFirstFrame } from '@/components/loading/AfterFirstFrame'
import { BackgroundFilm } from '@/platform/backgroundFilm/BackgroundFilm'
import initialImage from '@/resources/images/initial_image.jpg'
import initialVideo from '@/resources/videos/initial_video.mp4'
import { darkTheme } from '@/theme/palettes'

/** The background video, covered by a poster of its first frame until it plays. */
export function LandingBackground({ isPlaying }: { isPlaying: boolean }) {
  const [isVideoLoading, setIsVideoLoading] = useState(true)

  return (
    <View style={styles.layer} aria-hidden>
      <AfterFirstFrame>
        <BackgroundFilm
          source={initialVideo}
          isPlaying={isPlaying}
          onFirstFrame={() => setIsVideoLoading(false)}
        />
      </AfterFirstFrame>
      {isVideoLoading && (
        <Image source={initialImage} style={styles.layer} testID="landing-still" />
      )}
      <View style={[styles.layer, styles.shade]} />
    </View>
  )
}

/**
 * Absolute layers overlap in the order they are rendered, so the shade has to come last. They take
 * no touches themselves.
 */
const styles = StyleSheet.create({
  layer: { position: 'absolute', width: '100%', height: '100%', pointerEvents: 'none' },
  shade: { backgroundColor: darkTheme.scrim },
})
