/*
 * Leads through a replacement in two dialogs, first its terms and then the credential. It keeps no
 * state: the controller's quote and credential decide which dialog is open, and each button calls
 * back into the controller. As the first needs credential to be null and the second needs it set,
 * the two are never open together.
 */
import { RecoveryTerms } from '@/payments/guard/RecoveryTerms';
import { useT } from '@/ui/i18n/t';
import { ConfirmModal } from '@/ui/modal/ConfirmModal';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { SigningCredentialDialog } from '@/wallet/sheets/SigningCredentialDialog';
import type { PendingRecoveryController } from './usePendingTransactions';

/** What a replacement costs and does, and who wants it. */
export function PendingRecoveryDialogs({ controller }: { controller: PendingRecoveryController }) {
  // Here credential is the kind to ask for, not what the user enters; null means that none is
  // being asked for.
  const { quote, credential, busy } = controller;
  const t = useT();
  // False without a quote too, so the closed dialog holds the texts for speeding up.
  const isCancel = quote?.action === 'cancel';
  return (
    <>
      <ConfirmModal
        title={t(
          isCancel ? 'pendingTransactions.cancelTitle' : 'pendingTransactions.accelerateTitle',
        )}
        confirmText={t('pendingTransactions.authorize')}
        isOpen={quote !== null && credential === null}
        isDisabled={busy}
        onClose={controller.dismissQuote}
        onConfirm={controller.authorize}
      >
        <Box className="gap-[10px]">
          <Text size="sm" className="text-fg-primary">
            {t(isCancel ? 'pendingTransactions.cancelHint' : 'pendingTransactions.accelerateHint')}
          </Text>
          <RecoveryTerms quote={quote} />
        </Box>
      </ConfirmModal>
      <SigningCredentialDialog
        title={t('pendingTransactions.authorize')}
        isOpen={credential !== null}
        kind={credential}
        isBlocked={busy}
        onClose={controller.dismissCredential}
        onConfirm={controller.submitCredential}
      />
    </>
  );
}
