import { Asset } from 'expo-asset'

import ownPicture from '@/resources/images/player_artwork.png'

import type { AudioTrack } from './types'

/** Found anew each time: the address of the app's own picture changes with every version. */
export const getArtwork = ({ artwork }: AudioTrack) => artwork || Asset.fromModule(ownPicture).uri
