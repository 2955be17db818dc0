import { type RefObject, useRef } from 'react';
import type { TextInput } from 'react-native';
import { clock } from '@/platform/clock/clock';

const HOLD_MS = 500;

/** Keeps the keyboard up while the user presses the send button, which takes the focus from the field. */
export function useKeyboardHold(inputRef: RefObject<TextInput | null>, isFocusable: boolean) {
  const heldUntil = useRef(0);
  return {
    hold: () => {
      if (!isFocusable) return;
      heldUntil.current = clock.monotonicNow() + HOLD_MS;
      inputRef.current?.focus();
    },
    /** For the field to call when it loses the focus. */
    onBlur: () => {
      if (clock.monotonicNow() < heldUntil.current) inputRef.current?.focus();
    },
  };
}
