/*
 * Shows an alert with fixed, translated texts. The caller owns its visibility and must set
 * `isOpen` to false when `onClose` is called.
 */
import '@/ui/i18n/messages/walletManagement';
import { AlertModal } from '@/ui/dialogs/AlertModal';
import { useT } from '@/ui/i18n/t';

interface ScreenshotWarningProps {
  isOpen: boolean;
  onClose: () => void;
}

export function ScreenshotWarning({ isOpen, onClose }: ScreenshotWarningProps) {
  const t = useT();
  return (
    <AlertModal
      isOpen={isOpen}
      onClose={onClose}
      title={t('wallet.screenshotWarningTitle')}
      message={t('wallet.screenshotWarningMessage')}
      confirmText={t('common.confirm')}
    />
  );
}
