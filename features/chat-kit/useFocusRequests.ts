import { type RefObject, useEffect } from 'react';
import type { TextInput } from 'react-native';

/** Gives the field the focus after each request: not at once, as a menu may still have it. */
export function useFocusRequests(
  inputRef: RefObject<TextInput | null>,
  requests: number,
  isEnabled = true,
): void {
  useEffect(() => {
    if (requests === 0 || !isEnabled) return;
    const frame = requestAnimationFrame(() => inputRef.current?.focus());
    return () => cancelAnimationFrame(frame);
  }, [requests, isEnabled, inputRef]);
}
