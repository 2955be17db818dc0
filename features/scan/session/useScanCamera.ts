/*
 * Ties the camera to the screen's focus, the app's state and the permission. A subscription to the
 * app's state switches the foreground flag, puts out the torch on leaving and reads the permission
 * again on return. A second effect asks for permission once the screen is active and the status is
 * known, and a refusal or an error opens the settings dialog.
 */
import { useIsFocused } from 'expo-router';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { captureError } from '@/api/log/captureError';
import { appState } from '@/platform/app-state/appState';
import { useCameraPermission } from '@/platform/camera/useCameraPermission';

/** The camera runs only while its screen is in front and allowed to use it. */
export function useScanCamera() {
  const isFocused = useIsFocused();
  const { permission, request, refresh } = useCameraPermission();
  const [isForeground, setIsForeground] = useState(() => appState.current() === 'active');
  const [isTorchOn, setIsTorchOn] = useState(false);
  const [isSettingsDialogOpen, setIsSettingsDialogOpen] = useState(false);
  // Lasts as long as the screen is mounted, so a refusal doesn't bring the question or the dialog
  // up again on each return.
  const hasAsked = useRef(false);

  const reportAndAsk = (error: unknown, operation: string) => {
    captureError(error, { operation });
    setIsSettingsDialogOpen(true);
  };

  // An effect event sees the latest values, so the subscription below can be made just once.
  const follow = useEffectEvent((isActive: boolean) => {
    setIsForeground(isActive);
    if (!isActive) return setIsTorchOn(false);
    // The user may have allowed the camera in the system settings meanwhile.
    refresh().catch((error) => reportAndAsk(error, 'wallet_qr_camera_permission'));
  });
  useEffect(() => appState.subscribe((status) => follow(status === 'active')), []);

  const isActive = isFocused && isForeground;
  const status = permission?.status;
  const ask = useEffectEvent(() => {
    // While the permission is still unknown, nothing is marked as asked; the effect runs again
    // when the status arrives.
    if (!permission || hasAsked.current) return;
    hasAsked.current = true;
    // The system would show no question here, so the dialog takes its place.
    if (permission.status !== 'undetermined' || !permission.canAskAgain) {
      setIsSettingsDialogOpen(true);
      return;
    }
    request().then(
      (answer) => setIsSettingsDialogOpen(answer.status !== 'granted'),
      (error) => reportAndAsk(error, 'wallet_qr_camera_permission_request'),
    );
  });
  useEffect(() => {
    // Depends on the status rather than the permission object, so a fresh object with the same
    // status doesn't run it again.
    if (isActive && status && status !== 'granted') ask();
  }, [isActive, status]);

  return {
    isActive,
    isCameraOn: isActive && status === 'granted',
    isTorchOn,
    toggleTorch: () => setIsTorchOn((isOn) => !isOn),
    isSettingsDialogOpen,
    closeSettingsDialog: () => setIsSettingsDialogOpen(false),
  };
}
