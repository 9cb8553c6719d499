/**
 * Every action of the app by name, with the type of its payload. The slice that owns an action adds
 * it here through `declare module '@/core/actions'`.
 */
export interface ActionPayloads {
  LOG_OUT: undefined
  RESET_CACHE: undefined
}

export type ActionType = keyof ActionPayloads

export type Action<Type extends ActionType = ActionType> = {
  type: Type
  payload: ActionPayloads[Type]
}

type PayloadArgument<Type extends ActionType> = undefined extends ActionPayloads[Type]
  ? [payload?: ActionPayloads[Type]]
  : [payload: ActionPayloads[Type]]

export function action<Type extends ActionType>(
  type: Type,
  ...[payload]: PayloadArgument<Type>
): Action<Type> {
  return { type, payload: payload as ActionPayloads[Type] }
}
