import { useEffect } from 'react';
import type { CallToneState } from './callAudioMode';
import { updateCallTone } from './callTone';

/** The phone rings as the state says; null without a call. For the one owner of calls. */
export function useNativeImCallTone(state: CallToneState | null): void {
  useEffect(() => updateCallTone(state), [state]);
  useEffect(() => () => updateCallTone(null), []);
}
