/*
 * Draws the dialogs of the deletion flow that `useDeleteWallet` runs. It holds no state: `step`
 * picks the dialog, and confirming or closing goes back to the hook.
 */
import { useT } from '@/ui/i18n/t';
import { ConfirmModal } from '@/ui/modal/ConfirmModal';
import { Text } from '@/ui/text/Text';
import { CredentialDialog } from '@/wallet/sheets/CredentialDialog';
import type { useDeleteWallet } from './useDeleteWallet';

export function DeleteWalletDialogs({
  deletion,
}: {
  deletion: ReturnType<typeof useDeleteWallet>;
}) {
  // 'pin' and 'legacyPassword' share one credential dialog, told apart by `isPasscode`. While
  // `step` is null, neither dialog is open.
  const { step, isDeleting, cancel, confirmWarning, confirmCredential } = deletion;
  const t = useT();
  return (
    <>
      <ConfirmModal
        title={t('wallet.deleteWallet')}
        isOpen={step === 'warning'}
        isDisabled={isDeleting}
        onClose={cancel}
        onConfirm={() => void confirmWarning()}
      >
        <Text className="text-center text-fg-secondary">
          {t('wallet.deleteWalletConfirmMessage')}
        </Text>
      </ConfirmModal>
      <CredentialDialog
        title={t('wallet.deleteWallet')}
        isOpen={step === 'pin' || step === 'legacyPassword'}
        isPasscode={step === 'pin'}
        isBlocked={isDeleting}
        onClose={cancel}
        onConfirm={(credential) => void confirmCredential(credential)}
      />
    </>
  );
}
