/*
 * Binds the react-redux hooks to the app's state and dispatch types, so that components can
 * dispatch thunks without repeating type arguments.
 */
import type { Store } from '@reduxjs/toolkit'
import { useDispatch, useSelector, useStore } from 'react-redux'

import type { AppDispatch } from '@/core/thunkUtils'
import type { RootState } from '@/store/rootState'

export type AppStore = Store<RootState> & { dispatch: AppDispatch }

export const useAppSelector = useSelector.withTypes<RootState>()
export const useAppDispatch = useDispatch.withTypes<AppDispatch>()
export const useAppStore = useStore.withTypes<AppStore>()
