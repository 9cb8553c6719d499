import { Image, View, type ImageSourcePropType } from 'react-native'
import type { StyleProp, TextStyle, ViewStyle } from 'react-native'

import { AuthTypes, ButtonTypes } from '@/core/appTypes'
import { navigate } from '@/core/navigationRef'
import { Routes } from '@/core/routes'
import { translateText } from '@/i18n/translate'
import { useAnnouncement } from '@/platform/screenReader/useAnnouncement'
import librarySearch from '@/resources/images/library_search.png'
import { makeStyles } from '@/theme/makeStyles'
import { s, vs } from '@/theme/scale'

import { Button, type ButtonProps } from '../controls/Button'
import { Text } from '../Text'

interface Props {
  title?: string
  subtitle?: string
  /** `bible_search`, `discover_search` or, unless given, `library_search`. */
  image?: ImageSourcePropType
  hasImage?: boolean
  /** Rendered only when it has a text. */
  buttonProps?: ButtonProps
  /** No row matches the list's filter. Then only "No results found" shows. */
  isFiltered?: boolean
  /** A guest is asked to sign in, whatever texts and button are given. */
  isUnregisteredUser?: boolean
  containerStyle?: StyleProp<ViewStyle>
  titleStyle?: StyleProp<TextStyle>
  subtitleStyle?: StyleProp<TextStyle>
}

/** The empty state of a list. */
export function EmptyList({ isFiltered, ...props }: Props) {
  if (!isFiltered) return <EmptyState {...props} />
  const { containerStyle } = props
  return <EmptyState title={translateText('noResultsFound')} containerStyle={containerStyle} />
}

function EmptyState(props: Omit<Props, 'isFiltered'>) {
  const { image = librarySearch, hasImage = true, buttonProps, isUnregisteredUser } = props
  const styles = useStyles()
  const title = isUnregisteredUser ? translateText('logInOrSignUp') : props.title
  const subtitle = isUnregisteredUser ? translateText('youCanCreatePlaylistsPlans') : props.subtitle
  useAnnouncement(title)

  return (
    <View style={[styles.container, props.containerStyle]} testID="empty-list">
      {hasImage && <Image source={image} style={styles.image} aria-hidden />}
      <Text variant="headingSix" role="heading" style={[styles.title, props.titleStyle]}>
        {title}
      </Text>
      {!!subtitle && (
        <Text variant="bodyTextTwo" style={[styles.subtitle, props.subtitleStyle]}>
          {subtitle}
        </Text>
      )}
      {isUnregisteredUser && <GuestButtons />}
      {!isUnregisteredUser && !!buttonProps?.text && (
        <View style={styles.singleButton}>
          <Button type={ButtonTypes.RAISED_BRAND} {...buttonProps} testID="empty-button" />
        </View>
      )}
    </View>
  )
}

function GuestButtons() {
  const styles = useStyles()
  return (
    <View style={styles.guestButtons}>
      <Button
        type={ButtonTypes.GHOST_LIGHT}
        text={translateText('logIn')}
        analyticsName="emptyListLogin"
        onPress={() => navigate(Routes.AUTH_MODAL, { type: AuthTypes.LOG_IN })}
        style={styles.guestButton}
        testID="empty-list-login"
      />
      <Button
        type={ButtonTypes.RAISED_BRAND}
        text={translateText('signUp')}
        analyticsName="emptyListSignup"
        onPress={() => navigate(Routes.AUTH_MODAL, { type: AuthTypes.SIGN_UP })}
        style={styles.guestButton}
        testID="empty-list-signup"
      />
    </View>
  )
}

const useStyles = makeStyles((colors) => ({
  container: {
    flexGrow: 1,
    alignItems: 'center',
    paddingHorizontal: s(40),
    paddingTop: vs(128),
    paddingBottom: vs(24),
    backgroundColor: colors.page,
  },
  image: { width: s(160), height: s(160), borderRadius: s(80), marginBottom: vs(40) },
  title: { textAlign: 'center', fontSize: s(20), lineHeight: s(25), marginBottom: vs(12) },
  subtitle: {
    textAlign: 'center',
    fontSize: s(14),
    lineHeight: s(20),
    marginBottom: vs(36),
    color: colors.bodyText,
  },
  singleButton: { width: s(260) },
  // Side by side, unless a label needs more than its half.
  guestButtons: {
    alignSelf: 'stretch',
    flexDirection: 'row',
    flexWrap: 'wrap',
    gap: s(16),
    marginVertical: vs(12),
  },
  guestButton: { flexGrow: 1, minWidth: '46%', marginVertical: 0 },
}))
