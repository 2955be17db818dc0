/*
 * Asks for confirmation before developer mode is turned off. Confirming runs the exit, shows a
 * toast and then tells the caller; whether the dialog is visible stays with the caller, through
 * isOpen and onClose.
 */
import { AlertModal } from '@/ui/dialogs/AlertModal';
import { useT } from '@/ui/i18n/t';
import { showToast } from '@/ui/toast/toasts';
import { useExitDeveloperMode } from '../preferences';

interface LeaveDeveloperModeAlertProps {
  isOpen: boolean;
  onClose: () => void;
  /**
   * Runs only after a confirmed exit, as the last step.
   */
  onLeft?: () => void;
}

export function LeaveDeveloperModeAlert({ isOpen, onClose, onLeft }: LeaveDeveloperModeAlertProps) {
  const t = useT();
  const exitDeveloperMode = useExitDeveloperMode();
  return (
    <AlertModal
      isOpen={isOpen}
      onClose={onClose}
      title={t('config.disableDeveloperMode')}
      message={t('config.disableDeveloperModeDesc')}
      cancelText={t('common.cancel')}
      onConfirm={() => {
        exitDeveloperMode();
        showToast({ message: t('config.developerModeDisabled'), action: 'info' });
        onLeft?.();
      }}
    />
  );
}
