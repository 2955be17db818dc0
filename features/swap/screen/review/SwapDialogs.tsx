import { EvmSendRecoveryDialogs } from '@/payments/guard/EvmSendRecoveryDialogs';
import { PasswordModal } from '@/ui/dialogs/PasswordModal';
import { useT } from '@/ui/i18n/t';
import { ConfirmModal } from '@/ui/modal/ConfirmModal';
import { Text } from '@/ui/text/Text';
import type { NativeSwapExecution } from '../../state/useNativeSwapExecution';

interface SwapDialogsProps {
  execution: NativeSwapExecution;
  /** A swap is being confirmed, not a wallet verified. */
  isConfirming: boolean;
}

/** Everything that a swap asks for on its way. */
export function SwapDialogs({ execution, isConfirming }: SwapDialogsProps) {
  const { ownershipNotice, finishOwnershipNotice, recovery } = execution;
  const t = useT();
  return (
    <>
      <ConfirmModal
        title={t('nativeSwap.verifyWallet')}
        confirmText={t('nativeSwap.verifyWallet')}
        isOpen={ownershipNotice}
        onClose={() => finishOwnershipNotice(false)}
        onConfirm={() => finishOwnershipNotice(true)}
      >
        <Text className="text-[14px] leading-[21px]">{t('nativeSwap.verificationDisclosure')}</Text>
      </ConfirmModal>
      <EvmSendRecoveryDialogs controller={recovery} />
      <CredentialDialog execution={execution} isConfirming={isConfirming} />
    </>
  );
}

function CredentialDialog({ execution, isConfirming }: SwapDialogsProps) {
  const {
    credentialOpen,
    credentialKind,
    credentialError,
    credentialSubmitting,
    ...authorization
  } = execution.authorization;
  const t = useT();
  const isPin = credentialKind === 'pin';
  return (
    <PasswordModal
      title={t(isConfirming ? 'nativeSwap.confirm_swap' : 'nativeSwap.verifyWallet')}
      isOpen={credentialOpen}
      showCloseButton
      inputLabel={t(isPin ? 'ticketFunds.pin' : 'ticketFunds.password')}
      placeholder={isPin ? t('ticketFunds.pinPlaceholder') : undefined}
      errorHint={credentialError ? t(credentialError) : undefined}
      confirmDisabled={credentialSubmitting}
      onClose={authorization.cancel}
      onConfirm={(credential) => void authorization.submitCredential(credential)}
    />
  );
}
