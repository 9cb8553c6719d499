/*
 * Holds the styles that several screens have in common, as one hook built by `makeStyles`. Sizes,
 * colours and direction are read inside the builder, which runs again when the sheet key changes;
 * a value computed outside it would keep its first result.
 */
import { isRTL } from '@/platform/direction/direction'

import { fonts } from './fonts'
import { layout } from './layout'
import { makeStyles } from './makeStyles'
import { ms, s, vs } from './scale'
import { textStyle } from './typography'

/**
 * Order matters where a text style is spread: what follows replaces the variant's own value.
 * `alternateTitle` thus gets size 16 instead of 18 but keeps the line height of 24, and
 * `headerTitle` takes the bold font over the heading font.
 */
export const useSharedStyles = makeStyles((colors) => ({
  flexContainer: { flex: 1 },
  centeredView: { alignItems: 'center', justifyContent: 'center' },
  /** For scales of numbers, which no language mirrors. */
  leftToRightRow: { flexDirection: isRTL() ? 'row-reverse' : 'row' },
  screenPadding: { paddingHorizontal: layout.SCREEN_MARGIN },
  pageBackground: { backgroundColor: colors.page },

  header: { height: layout.HEADER_HEIGHT, backgroundColor: colors.page },
  headerWithTextWrap: {
    minHeight: layout.TAB_BAR_HEIGHT_TEXT_WRAP,
    backgroundColor: colors.page,
  },
  headerTitle: {
    ...textStyle('headingSix'),
    ...fonts.bold,
    color: colors.text,
    textAlign: 'center',
  },
  headerSaveButtonMargin: { marginEnd: s(12) },
  tabBar: {
    height: layout.TAB_BAR_HEIGHT,
    backgroundColor: colors.tabBar,
    borderTopWidth: 0,
  },
  bottomSheet: {
    backgroundColor: colors.panel,
    borderRadius: s(20),
    overflow: 'hidden',
    marginBottom: vs(12),
  },

  rowTitleContainer: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    minHeight: vs(65),
    paddingHorizontal: layout.SCREEN_MARGIN,
  },

  alternateTitle: { ...textStyle('alternateTitle'), fontSize: ms(16) },

  standardSearchBar: { marginBottom: vs(14) },
}))
