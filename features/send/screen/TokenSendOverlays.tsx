/*
 * Mounts the dialogs and the fee sheet of the send flow next to each other, each opened by its own
 * value on the send controller. Closing goes back through the controller, so a dialog stays until
 * that value changes. Confirming also calls the controller, except at the backup gate, which goes
 * to the backup screen by itself.
 */
import { router } from 'expo-router';
import TxScanLoading from '@/payments/safety/TxScanLoading';
import { AlertModal } from '@/ui/dialogs/AlertModal';
import { MessageModal } from '@/ui/dialogs/MessageModal';
import { PasswordModal } from '@/ui/dialogs/PasswordModal';
import { useT } from '@/ui/i18n/t';
import { NetworkFeeActionSheetContainer } from '../NetworkFeeActionSheetContainer';
import type { TokenSendController } from './useTokenSendScreenController';

/** Everything that opens over the two steps. */
export function TokenSendOverlays({ send }: { send: TokenSendController }) {
  const t = useT();
  // The account supplies the wallet id for the backup route. Without a network the fee sheet isn't
  // mounted at all, whatever its open flag says.
  const { network, fromAccount } = send;
  // The password error has no flag of its own: its text decides whether the dialog is open, and
  // closing replaces the text. The fee sheet starts from the estimate, level and custom gas the
  // controller already holds, and is told not to refresh on opening.
  return (
    <>
      <TxScanLoading visible={send.securityAnalysisLoading} type="transaction" />
      <AlertModal
        isOpen={send.showBackupGate}
        onClose={() => send.setShowBackupGate(false)}
        title={t('wallet.backupGateTitle')}
        message={t('wallet.backupGateMessage')}
        confirmText={t('wallet.backupGateConfirm')}
        cancelText={t('wallet.backupGateCancel')}
        onConfirm={() =>
          router.push({
            pathname: '/backup-wallet',
            params: { walletId: fromAccount?.wallet_id },
          })
        }
      />
      <AlertModal
        isOpen={send.highRiskConfirmOpen}
        onClose={() => send.setHighRiskConfirmOpen(false)}
        title={t('browser.securityHighRiskConfirmTitle')}
        message={t('browser.securityHighRiskConfirmMessage')}
        confirmText={t('browser.securityProceedAnyway')}
        confirmVariant="destructive"
        cancelText={t('common.cancel')}
        onConfirm={send.handleConfirmActionSheet}
      />
      <PasswordModal
        title={t('common.enterPassword')}
        isOpen={send.isPasswordModalOpen}
        onClose={send.closePasswordModal}
        onConfirm={send.handleConfirmPassword}
      />
      <MessageModal
        title={t('common.invalidPassword')}
        message={send.passwordErrorMessage}
        isOpen={send.passwordErrorMessage !== ''}
        onClose={() => send.setPasswordErrorMessage('')}
      />
      {network ? (
        <NetworkFeeActionSheetContainer
          network={network}
          estimatedGas={send.estimatedGas}
          extraNativeFee={send.ataCreationRent}
          level={send.selectedFeeLevel}
          initialCustomGas={send.customGasParams}
          refreshOnOpen={false}
          isOpen={send.isFeeSheetOpen}
          onClose={() => send.setIsFeeSheetOpen(false)}
          onSelectLevel={send.handleFeeSelect}
        />
      ) : null}
    </>
  );
}
