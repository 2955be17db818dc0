/*
 * Remembers which keyboard a passcode field shows and focuses the field after a delay, both on
 * opening and after a switch, with one shared timer for the two.
 */
import { type RefObject, useEffect, useRef, useState } from 'react';
import type { TextInput } from 'react-native';

const REFOCUS_MS = 80;
const AUTO_FOCUS_MS = 250;

interface PasscodeKeyboardOptions {
  field: RefObject<TextInput | null>;
  autoFocus: boolean;
  disabled: boolean;
}

/** A field changes its keyboard only when it takes the focus anew. */
export function usePasscodeKeyboard({ field, autoFocus, disabled }: PasscodeKeyboardOptions) {
  const [isNumberPad, setIsNumberPad] = useState(true);
  const refocus = useRef<ReturnType<typeof setTimeout>>(undefined);

  useEffect(() => {
    clearTimeout(refocus.current);
    if (autoFocus && !disabled) {
      setIsNumberPad(true);
      refocus.current = setTimeout(() => field.current?.focus(), AUTO_FOCUS_MS);
    }
    return () => clearTimeout(refocus.current);
  }, [field, autoFocus, disabled]);

  const switchKeyboard = () => {
    if (disabled) return;
    field.current?.blur();
    setIsNumberPad((now) => !now);
    // A switch during the 250 ms of the automatic focus drops that pending focus, so the field
    // comes back once, 80 ms after the last switch.
    clearTimeout(refocus.current);
    refocus.current = setTimeout(() => field.current?.focus(), REFOCUS_MS);
  };
  return { isNumberPad, switchKeyboard };
}
