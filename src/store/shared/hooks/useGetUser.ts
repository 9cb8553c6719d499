/*
 * Gives a component the current user and renders it again when the selected value changes.
 */
import { getUser } from '../selectors'
import { useAppSelector } from '../storeHooks'

export const useGetUser = () => useAppSelector(getUser)
