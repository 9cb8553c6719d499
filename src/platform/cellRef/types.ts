import type { Ref } from 'react'
import type { View } from 'react-native'

/** Takes the ref by which a recycling list measures a cell, and returns the ref for its view. */
export type UseCellRef = (listsRef: Ref<View> | undefined) => Ref<View> | undefined
