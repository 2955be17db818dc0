/*
 * Gathers the dialogs that a running swap may need: the notice before a wallet is verified, the
 * send recovery questions and the authorization. All stay mounted and open or close by the state
 * of `execution`.
 */
import { EvmSendRecoveryDialogs } from '@/payments/guard/EvmSendRecoveryDialogs';
import { useT } from '@/ui/i18n/t';
import { ConfirmModal } from '@/ui/modal/ConfirmModal';
import { Text } from '@/ui/text/Text';
import { AuthorizationDialog } from '@/wallet/sheets/AuthorizationDialog';
import type { NativeSwapExecution } from '../../state/useNativeSwapExecution';

interface SwapDialogsProps {
  execution: NativeSwapExecution;
  /** A swap is being confirmed, not a wallet verified. */
  isConfirming: boolean;
}

/** Everything that a swap asks for on its way. */
export function SwapDialogs({ execution, isConfirming }: SwapDialogsProps) {
  // Both ways out of the notice report an answer, and dismissing it counts as false.
  // `isConfirming` changes only the title of the authorization, because the same dialog serves
  // verification and the swap itself.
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
      <AuthorizationDialog
        title={t(isConfirming ? 'nativeSwap.confirm_swap' : 'nativeSwap.verifyWallet')}
        authorization={execution.authorization}
      />
    </>
  );
}
