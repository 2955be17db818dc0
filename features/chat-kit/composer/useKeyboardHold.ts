import { type RefObject, useLayoutEffect, useRef } from 'react';
import type { TextInput } from 'react-native';
import { clock } from '@/platform/clock/clock';

const HOLD_MS = 500;

/** Keeps the keyboard up while the user presses the send button, which takes the focus from the field. */
export function useKeyboardHold(inputRef: RefObject<TextInput | null>, isFocusable: boolean) {
  const held = useRef({ isPossible: isFocusable, until: 0 });
  useLayoutEffect(() => {
    // Else the field of a chat that was just left would take what is written in the next one.
    held.current = { isPossible: isFocusable, until: 0 };
  }, [isFocusable]);
  return {
    hold: () => {
      if (!held.current.isPossible) return;
      held.current.until = clock.monotonicNow() + HOLD_MS;
      inputRef.current?.focus();
    },
    /** For the field to call when it loses the focus. */
    onBlur: () => {
      if (clock.monotonicNow() < held.current.until) inputRef.current?.focus();
    },
  };
}
