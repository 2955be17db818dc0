import { View } from 'react-native';
import type { AboveKeyboardProps } from './AboveKeyboard';

/** The browser itself keeps the page clear of the keyboard. */
export function AboveKeyboard({ bottomInset, style, children }: AboveKeyboardProps) {
  return <View style={[{ flex: 1 }, style, { paddingBottom: bottomInset }]}>{children}</View>;
}
