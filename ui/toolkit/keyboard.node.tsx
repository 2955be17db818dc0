import { Fragment } from 'react';
import { ScrollView, View } from 'react-native';

export const KeyboardAvoidingView = View;
export const KeyboardAwareScrollView = ScrollView;
export const KeyboardStickyView = View;
export const KeyboardProvider = Fragment;

let height = 0;

export function useKeyboardHeight(): number {
  return height;
}

/** For tests: the height that components see when they are next drawn. */
export function setKeyboardHeight(next: number): void {
  height = next;
}
