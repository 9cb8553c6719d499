import {
  AppleAuthenticationButton,
  AppleAuthenticationButtonStyle as Style,
  AppleAuthenticationButtonType as Type,
} from 'expo-apple-authentication'

import { isIOS } from '../os/os'
import type { SystemAppleButton } from './types'

export const AppleButton: SystemAppleButton = isIOS
  ? ({ isSignUp, ...props }) => (
      <AppleAuthenticationButton
        buttonType={isSignUp ? Type.SIGN_UP : Type.SIGN_IN}
        buttonStyle={Style.WHITE_OUTLINE}
        cornerRadius={100}
        {...props}
      />
    )
  : undefined
