import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { appState } from '@/platform/app-state/appState';
import { deviceOwner } from '@/platform/device-owner/deviceOwner';
import { useT } from '@/ui/i18n/t';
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
  const [isPrompting, setIsPrompting] = useState(false);
  const isBusy = useRef(false);

  // Again at each return: the user may come back from the system settings.
  useEffect(() => watchDeviceState(setState), []);

  const tellUnavailable = useEffectEvent(onUnavailable);
  useEffect(() => {
    if (state.kind === 'no-hardware') tellUnavailable();
  }, [state.kind]);

  const approve = async () => {
    if (isBusy.current) return;
    isBusy.current = true;
    setIsPrompting(true);
    const isVerified = await deviceOwner
      .verifyBiometrics({
        title: t('wallet.biometricsPrompt'),
        cancelLabel: t('common.cancel'),
      })
      .catch(() => false);
    isBusy.current = false;
    setIsPrompting(false);
    if (isVerified) onApproved();
  };
  return { state, isPrompting, approve };
}

function watchDeviceState(onChange: (state: BiometricDeviceState) => void): () => void {
  let isWatching = true;
  const detect = async () => {
    const state = await detectDeviceState().catch(() => ({ kind: 'no-hardware' }) as const);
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
