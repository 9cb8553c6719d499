import { useAppSelector } from '../storeHooks'

export function useHasUserOrIsUnregistered(): [hasUser: boolean, isGuest: boolean] {
  return [
    useAppSelector(({ session }) => session.user.id !== undefined),
    useAppSelector(({ session }) => session.user.isUnregistered ?? false),
  ]
}
