// Every screen of the app, by feature.

import { InitialView as Landing } from '@/features/account/screens/landing/InitialView'

import { followLanguage } from './followLanguage'
import { lazyScreen } from './lazyScreen'

// Account. The landing screen is the first one shown, so it comes with the app itself.
export const InitialView = followLanguage(Landing)
export const Auth = lazyScreen(() => import('@/features/account/screens/auth/Auth'), 'Auth')
export const AccountContainer = lazyScreen(
  () => import('@/features/account/screens/account/AccountContainer'),
  'AccountContainer',
)
export const EditAccount = lazyScreen(
  () => import('@/features/account/screens/editAccount/EditAccount'),
  'EditAccount',
)
export const ResetPassword = lazyScreen(
  () => import('@/features/account/screens/resetPassword/ResetPassword'),
  'ResetPassword',
)
export const AboutTavora = lazyScreen(
  () => import('@/features/account/screens/aboutTavora/AboutTavora'),
  'AboutTavora',
)
export const DisplayLanguage = lazyScreen(
  () => import('@/features/account/screens/displayLanguage/DisplayLanguage'),
  'DisplayLanguage',
)

// My Bible
export const MyBibleContainer = lazyScreen(
  () => import('@/features/myBible/screens/myBible/MyBibleContainer'),
  'MyBibleContainer',
)

// Catalogue
export const SelectBible = lazyScreen(
  () => import('@/features/catalogue/screens/selectBible/SelectBible'),
  'SelectBible',
)
export const Countries = lazyScreen(
  () => import('@/features/catalogue/screens/countries/Countries'),
  'Countries',
)
export const CountryDetail = lazyScreen(
  () => import('@/features/catalogue/screens/countryDetail/CountryDetail'),
  'CountryDetail',
)
export const Languages = lazyScreen(
  () => import('@/features/catalogue/screens/languages/Languages'),
  'Languages',
)
export const LanguageDetail = lazyScreen(
  () => import('@/features/catalogue/screens/languageDetail/LanguageDetail'),
  'LanguageDetail',
)

// Search
export const GlobalSearch = lazyScreen(
  () => import('@/features/search/screens/globalSearch/GlobalSearch'),
  'GlobalSearch',
)
export const Search = lazyScreen(() => import('@/features/search/screens/search/Search'), 'Search')

// Reader
export const ChapterDetail = lazyScreen(
  () => import('@/features/reader/screens/chapterDetail/ChapterDetail'),
  'ChapterDetail',
)
export const ChapterSettings = lazyScreen(
  () => import('@/features/reader/screens/chapterSettings/ChapterSettings'),
  'ChapterSettings',
)
export const ChapterCopyright = lazyScreen(
  () => import('@/features/reader/screens/chapterCopyright/ChapterCopyright'),
  'ChapterCopyright',
)
export const ChapterSelect = lazyScreen(
  () => import('@/features/reader/screens/chapterSelect/ChapterSelect'),
  'ChapterSelect',
)
export const VerseSelect = lazyScreen(
  () => import('@/features/reader/screens/verseSelect/VerseSelect'),
  'VerseSelect',
)
export const EditNote = lazyScreen(
  () => import('@/features/reader/screens/editNote/EditNote'),
  'EditNote',
)

// Films
export const VideoScreen = lazyScreen(
  () => import('@/features/films/screens/videoScreen/VideoScreen'),
  'VideoScreen',
)
export const FilmDetail = lazyScreen(
  () => import('@/features/films/screens/filmDetail/FilmDetail'),
  'FilmDetail',
)
export const FilmDescription = lazyScreen(
  () => import('@/features/films/screens/filmDescription/FilmDescription'),
  'FilmDescription',
)

// Downloads
export const Downloads = lazyScreen(
  () => import('@/features/myDownloads/screens/downloads/Downloads'),
  'Downloads',
)
export const DownloadBibleDetail = lazyScreen(
  () => import('@/features/myDownloads/screens/downloadBibleDetail/DownloadBibleDetail'),
  'DownloadBibleDetail',
)
export const DownloadBookDetail = lazyScreen(
  () => import('@/features/myDownloads/screens/downloadBookDetail/DownloadBookDetail'),
  'DownloadBookDetail',
)

// Library
export const MyLibraryComponent = lazyScreen(
  () => import('@/features/library/screens/myLibrary/MyLibraryComponent'),
  'MyLibraryComponent',
)
export const Notes = lazyScreen(() => import('@/features/library/screens/notes/Notes'), 'Notes')
export const NoteDetail = lazyScreen(
  () => import('@/features/library/screens/noteDetail/NoteDetail'),
  'NoteDetail',
)
export const Bookmarks = lazyScreen(
  () => import('@/features/library/screens/bookmarks/Bookmarks'),
  'Bookmarks',
)
export const Highlights = lazyScreen(
  () => import('@/features/library/screens/highlights/Highlights'),
  'Highlights',
)

// Playlists
export const Playlists = lazyScreen(
  () => import('@/features/playlists/screens/playlists/Playlists'),
  'Playlists',
)
export const FeaturedPlaylists = lazyScreen(
  () => import('@/features/playlists/screens/featuredPlaylists/FeaturedPlaylists'),
  'FeaturedPlaylists',
)
export const PlaylistDetail = lazyScreen(
  () => import('@/features/playlists/screens/playlistDetail/PlaylistDetail'),
  'PlaylistDetail',
)
export const EditPlaylist = lazyScreen(
  () => import('@/features/playlists/screens/editPlaylist/EditPlaylist'),
  'EditPlaylist',
)

// Plans
export const Plans = lazyScreen(() => import('@/features/plans/screens/plans/Plans'), 'Plans')
export const FeaturedPlans = lazyScreen(
  () => import('@/features/plans/screens/featuredPlans/FeaturedPlans'),
  'FeaturedPlans',
)
export const PlanDetail = lazyScreen(
  () => import('@/features/plans/screens/planDetail/PlanDetail'),
  'PlanDetail',
)
export const EditPlan = lazyScreen(
  () => import('@/features/plans/screens/editPlan/EditPlan'),
  'EditPlan',
)
export const EditPlanDay = lazyScreen(
  () => import('@/features/plans/screens/editPlanDay/EditPlanDay'),
  'EditPlanDay',
)
export const AddToPlanDay = lazyScreen(
  () => import('@/features/plans/screens/addToPlanDay/AddToPlanDay'),
  'AddToPlanDay',
)

// The reader of playlists and plans
export const PlanPlaylistReader = lazyScreen(
  () => import('@/features/planReader/screens/planPlaylistReader/PlanPlaylistReader'),
  'PlanPlaylistReader',
)

// Decision
export const Decision = lazyScreen(
  () => import('@/features/decision/screens/decision/Decision'),
  'Decision',
)

// Discover. The tab's first screen comes with the tabs: see `DiscoverNavigator`.
export const FeaturedCollections = lazyScreen(
  () => import('@/features/discover/screens/featuredCollections/FeaturedCollections'),
  'FeaturedCollections',
)
export const DonateDetail = lazyScreen(
  () => import('@/features/discover/screens/donateDetail/DonateDetail'),
  'DonateDetail',
)
export const PersonalWitnessing = lazyScreen(
  () => import('@/features/discover/screens/personalWitnessing/PersonalWitnessing'),
  'PersonalWitnessing',
)
