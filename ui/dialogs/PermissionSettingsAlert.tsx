import { openAppSettings } from '@/platform/open-address/openAppSettings';
import { useT } from '../i18n/t';
import { AlertModal } from './AlertModal';

interface PermissionSettingsAlertProps {
  isOpen: boolean;
  onClose: () => void;
  /** What the permission is needed for. */
  message: string;
}

/** For a permission that the system doesn't ask for again: only its settings can give it. */
export function PermissionSettingsAlert(props: PermissionSettingsAlertProps) {
  const t = useT();
  return (
    <AlertModal
      {...props}
      title={t('common.permissionRequired')}
      cancelText={t('common.cancel')}
      confirmText={t('common.settings')}
      onConfirm={() => void openAppSettings()}
    />
  );
}
