import type { Ref } from 'react'
import type { ViewInstance } from 'react-native'

/** Takes the ref by which a recycling list measures a cell, and returns the ref for its view. */
export type UseCellRef = (listsRef: Ref<ViewInstance> | undefined) => Ref<ViewInstance> | undefined
