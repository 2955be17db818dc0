/*
 * Shows one page with a button and, on top of it, whichever dialog the hook's state calls for: the
 * passcode, a failure or the success. Closing the passcode dialog or the failure leads back to the
 * button, so the cleanup can be started again. Only closing the success message calls `onFinish`.
 */
import { AppButton } from '@/ui/buttons/AppButton';
import { MessageModal } from '@/ui/dialogs/MessageModal';
import { useT } from '@/ui/i18n/t';
import { CredentialDialog } from '@/wallet/sheets/CredentialDialog';
import { UpgradePage } from '../page/UpgradePage';
import { type UpgradedWallet, useLegacyCleanup } from './useLegacyCleanup';

interface LegacyCleanupProps {
  /**
   * Its two flags decide whether the button asks for biometrics, the passcode or both in turn.
   */
  wallet: UpgradedWallet;
  /**
   * Runs when the user closes the success message, not at the moment the cleanup ends.
   */
  onFinish: () => void;
}

/** For a wallet whose upgrade was interrupted before its old keys were deleted. */
export function LegacyCleanup({ wallet, onFinish }: LegacyCleanupProps) {
  const t = useT();
  const cleanup = useLegacyCleanup(wallet);
  return (
    <>
      <UpgradePage
        title={t('wallet.upgradeSecurityCleanupTitle')}
        text={t('wallet.upgradeSecurityCleanupDesc')}
        footer={
          <AppButton
            variant="gradient"
            size="lg"
            text={t('wallet.upgradeSecurityCleanupAction')}
            loadingText={t('common.submitting')}
            loading={cleanup.isBusy}
            onPress={cleanup.start}
          />
        }
      />
      <CredentialDialog
        title={t('wallet.upgradeSecurityCleanupTitle')}
        isOpen={cleanup.isAskingForPin}
        isPasscode
        onClose={cleanup.closePinDialog}
        onConfirm={cleanup.confirmPin}
      />
      <MessageModal
        title={t('wallet.upgradeSecurityFailed')}
        message={cleanup.errorKey ? t(cleanup.errorKey) : ''}
        isOpen={cleanup.errorKey !== null}
        onClose={cleanup.closeError}
      />
      <MessageModal
        title={t('wallet.upgradeSecuritySuccess')}
        message={t('wallet.upgradeSecurityCleanupSuccess')}
        isOpen={cleanup.isDone}
        onClose={onFinish}
      />
    </>
  );
}
