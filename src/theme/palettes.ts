/** The default theme: light text on dark teal. */
export const darkTheme = {
  // Surfaces
  page: '#003136',
  panel: '#013C42',
  tabBar: '#1E2122',
  teal: '#005C61',
  /** A faint layer over the page: pressed rows, cards, dividers, tracks. */
  tint: '#FFFFFF1E',
  /** Borders, and the ripple of a press. */
  outline: '#FFFFFF3D',
  scrim: '#00000066',

  // Text and icons
  text: '#FFFFFF',
  bodyText: '#FFFFFFDE',
  secondaryText: '#FFFFFFB3',
  faintText: '#FFFFFF66',
  muted: '#828487',
  activeIcon: '#FFFFFF',
  disabledIcon: '#FFFFFF7A',

  // Controls
  greyButton: '#424346',
  switchTrack: '#FFFFFF3D',
  switchEnabled: '#FFFFFF',
  switchDisabled: '#95999D',
  progressTrack: '#FFFFFFA3',
  chipText: '#FFFFFFB3',
  chipTextSelected: '#FFFFFFB3',
  followButtonText: '#0E1524',
  whiteThemeSwatch: '#FFFFFFFA',
  /** Behind the verse that is being read aloud. */
  currentVerse: '#F2F2F233',

  brandLight: '#FFCF67',

  // The same in both themes
  brand: '#F89920',
  brandDark: '#B26600',
  brandTint: '#E9952D66',
  success: '#00B189',
  red: '#FF0000',
  yellow: '#FCE600',
  yellowHighlight: '#FFC445',
  greenHighlight: '#7FD713',
  blueHighlight: '#04D2E7',
  purpleHighlight: '#DD46E0',
  redHighlight: '#D6000D',
  white: '#FFFFFF',
  ivory: '#FEFAF5',
  paleGrey: '#E3E4E4',
  /** On the brand's orange and yellow. */
  darkText: '#1E2122',
  tooltipIcon: '#003136',
  shade: '#0000007F',
  transparent: '#00000000',
  skeleton: '#4B4B4B',
  skeletonShimmer: '#888888',
  followButtonBg: '#FFCF67',
  followingButtonText: '#F89920',
  facebookBlue: '#4267B2',
  googleText: '#757575',
  successText: '#155724',
  successBackground: '#D4EDDA',
  successBorder: '#C3E6CB',
  errorText: '#721C24',
  errorBackground: '#F8D7DA',
  errorBorder: '#F5C6CB',
  warningText: '#856404',
  warningBackground: '#FFCB32',
  warningBorder: '#FFBF00',
  infoText: '#0C5460',
  infoBackground: '#D1ECF1',
  infoBorder: '#BEE5EB',
}

export type AppPalette = Readonly<typeof darkTheme>
export type ColorName = keyof AppPalette

/** Dark text on near-white pages. */
export const lightTheme: AppPalette = {
  ...darkTheme,
  page: '#F9FEFF',
  panel: '#ECF5F7',
  teal: '#013C42',
  tint: '#0000001E',
  outline: '#0000003D',
  scrim: '#FFFFFF66',

  text: '#242833',
  bodyText: '#242833DE',
  secondaryText: '#000000B3',
  faintText: '#00000066',
  muted: '#666666',
  activeIcon: '#000000',
  disabledIcon: '#00000033',

  greyButton: '#FFFFFFCC',
  switchTrack: '#95999D',
  switchEnabled: '#005B65',
  switchDisabled: '#C8CACC',
  progressTrack: '#000000A3',
  chipText: '#4E5458',
  chipTextSelected: '#FEFAF5',
  followButtonText: '#013C42',
  whiteThemeSwatch: '#00000014',
  currentVerse: '#D1ECF1',

  brandLight: '#F89920',
}

/** The highlight colours, the same in both themes. Each name is also its translation key. */
export const colorNames = (['yellow', 'green', 'blue', 'purple', 'red'] as const).map((name) => ({
  name,
  color: darkTheme[`${name}Highlight`],
}))
