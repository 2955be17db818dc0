/*
 * Gives React the state and actions of one VoiceRecorder, and turns its phase into simple flags.
 * The recorder lives as long as the component, even if the input changes.
 */
import { useLayoutEffect, useState, useSyncExternalStore } from 'react';
import type { NativeImVoiceRecorder, VoiceRecorderInput } from './voice/types';
import { VoiceRecorder } from './voice/VoiceRecorder';

/** Records voice messages for one conversation. */
export function useNativeImVoiceRecorder(input: VoiceRecorderInput): NativeImVoiceRecorder {
  const [recorder] = useState(() => new VoiceRecorder());
  const state = useSyncExternalStore(recorder.subscribe, recorder.getState);
  const { phase, seconds, preview, sendingPreview } = state;
  // Declared before the effect that opens the recorder, so the input is already there when it
  // opens.
  useLayoutEffect(() => recorder.follow(input));
  useLayoutEffect(() => recorder.open(), [recorder]);
  const { toggle, cancel, discardPreview, sendPreview } = recorder;
  // Stopping counts as busy but not as recording.
  return {
    recording: phase === 'recording',
    preparing: phase === 'preparing',
    busy: phase === 'preparing' || phase === 'stopping' || sendingPreview,
    preview,
    sendingPreview,
    durationSeconds: preview?.duration ?? seconds,
    toggle,
    cancel,
    discardPreview,
    sendPreview,
  };
}
