/*
 * Explains why the camera view is absent and turns one button into the fitting way out. The
 * permission decides both the label and the action: try again when access is granted, ask when
 * asking is still possible, and otherwise open the app's settings. `isBroken` chooses the message
 * alone.
 */
import '@/ui/i18n/messages/messagingActions';
import '@/ui/i18n/messages/messagingEntry';
import '@/ui/i18n/messages/messagingScanner';
import Camera from 'lucide-react-native/icons/camera';
import { captureError } from '@/api/log/captureError';
import { openAppSettings } from '@/platform/open-address/openAppSettings';
import { useT } from '@/ui/i18n/t';
import { ImScreenState } from '../../messaging-kit/ImScreenState';
import type { ScanCamera } from '../../scan/useScanCamera';

interface CameraAccessProps {
  camera: ScanCamera;
  /** It is allowed, but didn't start. */
  isBroken: boolean;
  onRetry: () => void;
}

/** Stands in for the camera, and offers the way to it. */
export function CameraAccess({ camera, isBroken, onRetry }: CameraAccessProps) {
  const t = useT();
  const { permission, requestAccess } = camera;
  const isAllowed = permission?.status === 'granted';
  const canAsk = permission?.canAskAgain === true;
  // Clears the broken mark first in every case, so a camera that failed earlier can be mounted
  // again once access is there. With access granted, that is the whole retry.
  const press = () => {
    onRetry();
    if (isAllowed) return;
    if (canAsk) {
      void requestAccess();
    } else {
      // Asking again would show no prompt here, so the system settings are the remaining way; a
      // failure to open them is logged and not shown.
      openAppSettings().catch((error: unknown) =>
        captureError(error, { operation: 'native_im_qr_camera_settings' }),
      );
    }
  };
  return (
    <ImScreenState
      icon={Camera}
      title={t('social.qrScan')}
      message={t(isBroken ? 'social.qrCameraFailed' : 'social.qrCameraPermission')}
      actionLabel={t(
        isAllowed ? 'social.retry' : canAsk ? 'social.qrAllowCamera' : 'common.settings',
      )}
      onRetry={press}
    />
  );
}
