/*
 * Pads its children by the larger of inset and keyboard height, not their sum: 34 and 300 give
 * 300.
 */
import { View } from 'react-native';
import type { AboveKeyboardProps } from './AboveKeyboard';
import { useKeyboardHeight } from './keyboard';

export function AboveKeyboard({ bottomInset, style, children }: AboveKeyboardProps) {
  const paddingBottom = Math.max(bottomInset, useKeyboardHeight());
  return <View style={[{ flex: 1 }, style, { paddingBottom }]}>{children}</View>;
}
