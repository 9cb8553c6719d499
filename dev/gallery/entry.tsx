/*
 * Starts the gallery in the language, theme and direction named in the page's query. The store and
 * the translations are awaited before the first render, so no page appears without them.
 */
import { registerRootComponent } from 'expo'
import { setI18nConfig } from '@/i18n/i18nConfig'
import { isRTL, setRTL } from '@/platform/direction/direction'
import { createAppStore } from '@/store/store'
import { storeLightMode } from '@/theme/lightMode'
import { Gallery } from './Gallery'

const query = new URLSearchParams(location.search)

async function openGallery() {
  const { store, ready } = createAppStore()
  await ready
  await setI18nConfig(query.get('language') ?? 'en')
  // A missing or different theme value means dark.
  storeLightMode(query.get('theme') === 'light')

  const rightToLeft = query.get('direction') === 'rtl'
  setRTL(rightToLeft)
  // The direction is read once, at the start.
  if (isRTL() !== rightToLeft) location.reload()
  else registerRootComponent(() => <Gallery store={store} query={query} />)
}

void openGallery()
