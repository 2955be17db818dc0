import { useLayoutEffect, useState, useSyncExternalStore } from 'react';
import { useNativeImOperationScope } from '@/im/session/useNativeImOperationScope';
import { MediaPicker, type MediaPickerInput } from './attachments/MediaPicker';
import type { NativeImMediaPicker } from './attachments/types';

/** Picks pictures, films and documents for one conversation, and sends each once it is confirmed. */
export function useNativeImMediaPicker(input: MediaPickerInput): NativeImMediaPicker {
  const isCurrent = useNativeImOperationScope(input.scope);
  const [picker] = useState(() => new MediaPicker());
  const state = useSyncExternalStore(picker.subscribe, picker.getState);
  useLayoutEffect(() => picker.follow({ ...input, isCurrent }));
  useLayoutEffect(() => () => picker.close(), [picker]);
  const { pick, confirm, cancel, setOriginal } = picker;
  // What was picked waits unseen while the chat isn't in front.
  const selection = input.enabled ? state.selection : null;
  return { ...state, selection, pick, confirm, cancel, setOriginal };
}
