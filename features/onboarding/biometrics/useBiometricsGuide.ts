/*
 * Tracks what the device can do biometrically and runs the approval prompt. The state starts as
 * 'checking' and is replaced by each detection, at mount and whenever the app becomes active.
 * Missing hardware is reported through a callback, as is a successful check.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { appState } from '@/platform/app-state/appState';
import { deviceOwner } from '@/platform/device-owner/deviceOwner';
import { useT } from '@/ui/i18n/t';
import { useRunAlone } from '@/ui/toolkit/useRunAlone';
import { type BiometricDeviceState, detectDeviceState } from './detectDeviceState';

export interface BiometricsGuideCallbacks {
  onApproved: () => void;
  onSkip: () => void;
  /** The device has no biometric hardware. */
  onUnavailable: () => void;
}

export function useBiometricsGuide({ onApproved, onUnavailable }: BiometricsGuideCallbacks) {
  const t = useT();
  const [state, setState] = useState<BiometricDeviceState | { kind: 'checking' }>({
    kind: 'checking',
  });
  const { isRunning: isPrompting, runAlone } = useRunAlone();

  // Again at each return: the user may come back from the system settings.
  useEffect(() => watchDeviceState(setState), []);

  // Keeps the callback out of the effect's dependencies, so a new function on each render does not
  // report the same state again.
  const tellUnavailable = useEffectEvent(onUnavailable);
  useEffect(() => {
    if (state.kind === 'no-hardware') tellUnavailable();
  }, [state.kind]);

  const prompt = async () => {
    // A rejected check counts as a refusal: nothing is approved, and the user can try again.
    const isVerified = await deviceOwner
      .verifyBiometrics({
        title: t('wallet.biometricsPrompt'),
        cancelLabel: t('common.cancel'),
      })
      .catch(() => false);
    if (isVerified) onApproved();
  };
  return { state, isPrompting, approve: () => void runAlone(prompt) };
}

function watchDeviceState(onChange: (state: BiometricDeviceState) => void): () => void {
  let isWatching = true;
  const detect = async () => {
    // A detection that throws is treated as missing hardware, so the guide does not stay at
    // 'checking'.
    const state = await detectDeviceState().catch(() => ({ kind: 'no-hardware' }) as const);
    // Detection is asynchronous and may finish after the cleanup; its result is then dropped.
    if (isWatching) onChange(state);
  };
  void detect();
  const unsubscribe = appState.subscribe((status) => {
    if (status === 'active') void detect();
  });
  return () => {
    isWatching = false;
    unsubscribe();
  };
}
