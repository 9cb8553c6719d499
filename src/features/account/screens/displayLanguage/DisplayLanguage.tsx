import { useMemo } from 'react'

import { useScreenTitle } from '@/components/header/useScreenTitle'
import { List } from '@/components/list/List'
import { useSafeListEnd } from '@/components/list/useSafeListEnd'
import { LoadingIndicator } from '@/components/loading/LoadingIndicator'
import { getMappedDisplayLanguages } from '@/components/rows/catalogueRows'
import { Text } from '@/components/Text'
import { translateText } from '@/i18n/translate'
import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'
import { vs } from '@/theme/scale'

import { useDisplayLanguage } from './useDisplayLanguage'

export function DisplayLanguage() {
  const styles = useStyles()
  const safeEnd = useSafeListEnd()
  const { languages, onSelectLanguagePress, needsRestart, isLoading } = useDisplayLanguage()
  const data = useMemo(() => [{ data: getMappedDisplayLanguages(languages) }], [languages])

  useScreenTitle(translateText('displayLanguage'))

  if (needsRestart || isLoading) return <LoadingIndicator />
  return (
    <>
      <Text variant="bodyTextTwo" color="bodyText" style={styles.explanation}>
        {translateText('changeTheLanguageUsedIn')}
      </Text>
      <List
        testID="display-languages"
        data={data}
        hasSections={false}
        onItemPressed={onSelectLanguagePress}
        contentContainerStyle={safeEnd}
      />
    </>
  )
}

const useStyles = makeStyles(() => ({
  explanation: {
    paddingVertical: vs(16),
    paddingHorizontal: layout.SCREEN_MARGIN,
    textAlign: 'center',
  },
}))
