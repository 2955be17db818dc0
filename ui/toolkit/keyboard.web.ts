import type { ReactNode } from 'react';

/** The browser keeps the on-screen keyboard clear of what is typed in by itself. */
export {
  ScrollView as KeyboardAwareScrollView,
  View as KeyboardAvoidingView,
  View as KeyboardStickyView,
} from 'react-native';

export function KeyboardProvider({ children }: { children: ReactNode }): ReactNode {
  return children;
}

export function useKeyboardHeight(): number {
  return 0;
}
