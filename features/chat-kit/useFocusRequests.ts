import { type RefObject, useEffect, useRef } from 'react';
import type { TextInput } from 'react-native';

/**
 * Gives the field the focus once for each request: not at once, as a menu may still have it, and whoever comes
 * back to the page later finds the keyboard as they left it. `requests` counts those of one field.
 */
export function useFocusRequests(
  inputRef: RefObject<TextInput | null>,
  requests: number,
  isEnabled = true,
): void {
  const served = useRef({ inputRef, requests: 0 });
  useEffect(() => {
    if (served.current.inputRef !== inputRef) served.current = { inputRef, requests: 0 };
    if (requests <= served.current.requests || !isEnabled) return;
    const frame = requestAnimationFrame(() => {
      served.current = { inputRef, requests };
      inputRef.current?.focus();
    });
    return () => cancelAnimationFrame(frame);
  }, [requests, isEnabled, inputRef]);
}
