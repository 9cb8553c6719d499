import { isRTL } from '@/platform/direction/direction'

import { fonts } from './fonts'
import { layout } from './layout'
import { makeStyles } from './makeStyles'
import { ms, s, vs } from './scale'
import { textStyle } from './typography'

const flat = { borderBottomWidth: 0, elevation: 0, shadowOpacity: 0 }

export const useSharedStyles = makeStyles((colors) => {
  const headerTitle = {
    ...textStyle('headingSix'),
    ...fonts.bold,
    color: colors.white,
    textAlign: 'center',
    textTransform: 'capitalize',
  } as const

  return {
    flexContainer: { flex: 1 },
    flexGrowContainer: { flexGrow: 1 },
    centeredView: { alignItems: 'center', justifyContent: 'center' },
    rowContainer: { flexDirection: 'row' },
    /** For scales of numbers, which no language mirrors. */
    leftToRightRow: { flexDirection: isRTL() ? 'row-reverse' : 'row' },
    screenPadding: { paddingHorizontal: layout.SCREEN_MARGIN },
    blackBackground: { backgroundColor: colors.black },
    navigationContainer: { backgroundColor: colors.blackSecondary },

    header: { ...flat, height: layout.HEADER_HEIGHT, backgroundColor: colors.black },
    headerWithTextWrap: {
      ...flat,
      height: layout.TAB_BAR_HEIGHT_TEXT_WRAP,
      backgroundColor: colors.black,
    },
    headerSecondaryBlack: { backgroundColor: colors.blackSecondary },
    headerTitle,
    headerTitlePadding: { ...headerTitle, paddingHorizontal: 40 },
    headerButtonContainer: {
      width: layout.touchSize,
      height: layout.touchSize,
      alignItems: 'center',
      justifyContent: 'center',
      marginHorizontal: s(24),
    },
    headerSaveButtonMargin: { marginEnd: s(12) },
    customHeaderContainer: { height: s(80), alignItems: 'center', justifyContent: 'center' },
    customHeaderText: { flexShrink: 1, textAlign: 'center' },
    tabBar: {
      height: layout.TAB_BAR_HEIGHT,
      backgroundColor: colors.blackTertiary,
      borderTopWidth: 0,
    },
    bottomSheet: {
      backgroundColor: colors.blackSecondary,
      borderRadius: s(20),
      overflow: 'hidden',
      marginBottom: vs(12),
    },

    listItem: { height: vs(60), paddingHorizontal: s(24), paddingVertical: vs(10) },
    listItemText: { ...textStyle('bodyText'), color: colors.eightySevenPercentWhite },
    listFooterContainer: { paddingVertical: vs(10) },
    rowTitleContainer: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      minHeight: vs(65),
      paddingHorizontal: layout.SCREEN_MARGIN,
    },
    divider: { height: 1, backgroundColor: colors.fortyPercentBlack },

    whiteText: { color: colors.white },
    disabledText: { color: colors.sixtyPercentWhite },
    alternateTitle: { ...textStyle('alternateTitle'), fontSize: ms(16) },
    verseTitleText: { ...textStyle('alternateTitle'), color: colors.white },
    verseText: {
      ...textStyle('bodyText'),
      fontSize: s(16),
      letterSpacing: 0.2,
      color: colors.eightySevenPercentWhite,
    },
    twoFloorButtonText: { ...textStyle('buttonText'), width: '95%', textAlign: 'center' },

    darkShadow: { boxShadow: '0 8px 16px #00000052' },
    dialogShadow: { boxShadow: `0 32px 32px ${colors.dialogShadow}52` },
    modalShadow: { boxShadow: '0 32px 32px #000000CC' },
    appBarShadow1: { boxShadow: '0 6px 8px #00000029' },
    appBarShadow2: { boxShadow: '0 3px 4px #00000029' },

    standardSearchBar: { marginBottom: vs(14) },
    textFieldBottomMargin: { marginBottom: vs(36) },
    editFieldBottomMargin: { marginBottom: vs(24) },
    alternateEditFieldBottomMargin: { marginBottom: vs(18) },
    selectFieldTopMargin: { marginTop: vs(19) },
  }
})
