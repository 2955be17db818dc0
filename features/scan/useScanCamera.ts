import { useIsFocused } from 'expo-router';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { captureError } from '@/api/log/captureError';
import { appState } from '@/platform/app-state/appState';
import { useCameraPermission } from '@/platform/camera/useCameraPermission';

export type ScanCamera = ReturnType<typeof useScanCamera>;

interface ScanCameraOptions {
  /** How reports name what couldn't be read, and what couldn't be asked. */
  operations: { readonly read: string; readonly request: string };
  /** The user has to allow the camera in the system settings. */
  onRefused?: () => void;
}

/** The camera runs only while its screen is in front and allowed to use it. The user is asked once. */
export function useScanCamera({ operations, onRefused }: ScanCameraOptions) {
  const isFocused = useIsFocused();
  const { permission, request, refresh } = useCameraPermission();
  const [isForeground, setIsForeground] = useState(() => appState.current() === 'active');
  const [isTorchOn, setIsTorchOn] = useState(false);
  const hasAsked = useRef(false);

  const report = (error: unknown, operation: string) => {
    captureError(error, { operation });
    onRefused?.();
  };
  const requestAccess = async () => {
    try {
      const answer = await request();
      if (answer.status !== 'granted') onRefused?.();
    } catch (error) {
      report(error, operations.request);
    }
  };

  const follow = useEffectEvent((isActive: boolean) => {
    setIsForeground(isActive);
    if (!isActive) return setIsTorchOn(false);
    // The user may have allowed the camera in the system settings meanwhile.
    refresh().catch((error) => report(error, operations.read));
  });
  useEffect(() => appState.subscribe((status) => follow(status === 'active')), []);

  const isActive = isFocused && isForeground;
  const status = permission?.status;
  const ask = useEffectEvent(() => {
    if (!permission || hasAsked.current) return;
    hasAsked.current = true;
    if (permission.status === 'undetermined' && permission.canAskAgain) void requestAccess();
    else onRefused?.();
  });
  useEffect(() => {
    if (isActive && status && status !== 'granted') ask();
  }, [isActive, status]);

  return {
    isActive,
    /** Null until the system has told. */
    permission,
    requestAccess,
    isCameraOn: isActive && status === 'granted',
    isTorchOn,
    toggleTorch: () => setIsTorchOn((isOn) => !isOn),
  };
}
