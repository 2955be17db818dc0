import { Platform } from 'react-native';

/** Fields that take a phrase or a key ask for a keyboard that neither learns nor suggests words. */
export const SECRET_KEYBOARD = {
  autoCapitalize: 'none',
  autoCorrect: false,
  autoComplete: 'off',
  spellCheck: false,
  importantForAutofill: 'no',
  keyboardType: Platform.OS === 'android' ? 'visible-password' : 'default',
} as const;
