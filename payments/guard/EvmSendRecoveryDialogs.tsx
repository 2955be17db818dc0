/*
 * Draws the dialogs for recovering a stuck EVM payment: the choice between cancelling and
 * accelerating, the credential, the wait and the error. They keep no state of their own; each
 * takes its visibility from the controller and reports back through the controller's functions.
 * All four stay mounted, and the conditions for the choice and the credential exclude each other.
 */
import '@/ui/i18n/messages/pendingTransactions';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { ConfirmModal } from '@/ui/modal/ConfirmModal';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Spinner } from '@/ui/toolkit/Spinner';
import { SigningCredentialDialog } from '@/wallet/sheets/SigningCredentialDialog';
import type { RecoveryAction } from '@/wallet/stuck-payments/recoveryTransaction';
import { RecoveryTerms } from './RecoveryTerms';
import { StuckTransaction } from './StuckTransaction';
import { sendRecoveryErrorKey } from './sendRecoveryErrorKey';
import type { EvmSendRecovery } from './useEvmSendRecovery';

interface DialogsProps {
  controller: EvmSendRecovery;
}

/** Everything that `beforeSend` asks and tells; the screen that calls it draws this once. */
export function EvmSendRecoveryDialogs({ controller }: DialogsProps) {
  const t = useT();
  // `credential` does two jobs for the signing dialog: any value but null opens it, and that value
  // is the kind to ask for. The dialog is blocked while the recovery is being submitted.
  return (
    <>
      <ChoiceDialog controller={controller} />
      <SigningCredentialDialog
        title={t('pendingTransactions.authorize')}
        isOpen={controller.credential !== null}
        kind={controller.credential}
        isBlocked={controller.phase === 'submitting'}
        onClose={controller.cancel}
        onConfirm={controller.submitCredential}
      />
      <WaitingDialog controller={controller} />
      <ErrorDialog controller={controller} />
    </>
  );
}

function ChoiceDialog({ controller }: DialogsProps) {
  const { quote, credential, busy, authorize, cancel } = controller;
  const t = useT();
  // Open from the moment there is a quote until a credential is asked for. If the credential goes
  // back to null while the quote remains, the choice shows again. The body needs its own test for
  // the quote, since the modal is rendered without one too.
  return (
    <ConfirmModal
      title={t('automaticRecovery.title')}
      confirmText={t('pendingTransactions.authorize')}
      isOpen={quote !== null && credential === null}
      isDisabled={busy}
      onClose={cancel}
      onConfirm={authorize}
    >
      {quote ? (
        <Box className="gap-[10px]">
          <Text size="sm" className="text-fg-primary">
            {t('automaticRecovery.intro')}
          </Text>
          <Text size="sm" className="text-fg-secondary">
            {t('automaticRecovery.cancelDefault')}
          </Text>
          <Box className="flex-row gap-[10px]">
            <ActionButton controller={controller} action="cancel" />
            <ActionButton controller={controller} action="accelerate" />
          </Box>
          <Text size="sm" className="text-fg-secondary">
            {t(
              quote.action === 'cancel'
                ? 'pendingTransactions.cancelHint'
                : 'pendingTransactions.accelerateHint',
            )}
          </Text>
          <StuckTransaction quote={quote} />
          <RecoveryTerms quote={quote} />
        </Box>
      ) : null}
    </ConfirmModal>
  );
}

/**
 * The highlight follows the action of the current quote, not the tap: a button turns solid once
 * the controller holds a quote for its action. Until there is one, both would be outlined. Both
 * are disabled while the controller is busy.
 */
function ActionButton({ controller, action }: DialogsProps & { action: RecoveryAction }) {
  const { quote, busy, chooseAction } = controller;
  const t = useT();
  return (
    <AppButton
      className="flex-1"
      variant={quote?.action === action ? 'solid' : 'outline'}
      text={t(
        action === 'cancel'
          ? 'automaticRecovery.cancelChoice'
          : 'automaticRecovery.accelerateChoice',
      )}
      disabled={busy}
      onPress={() => chooseAction(action)}
    />
  );
}

/**
 * Closing and confirming both call `cancel`, so no button here merely hides the dialog while the
 * wait goes on. It also closes by itself when the phase is no longer "waiting".
 */
function WaitingDialog({ controller: { phase, attempt, cancel } }: DialogsProps) {
  const t = useT();
  // Without an attempt the nonce shows as a dash and the line of the hash stays empty. A nonce of
  // 0 is still shown as 0, because `??` replaces only null and undefined.
  return (
    <ConfirmModal
      title={t('automaticRecovery.title')}
      confirmText={t('automaticRecovery.stopWaiting')}
      isOpen={phase === 'waiting'}
      onClose={cancel}
      onConfirm={cancel}
    >
      <Box className="gap-[10px]">
        <Spinner />
        <Text size="sm" className="text-fg-primary">
          {t('automaticRecovery.waiting', { nonce: attempt?.nonce ?? '—' })}
        </Text>
        <Text size="sm" selectable className="text-fg-secondary">
          {attempt?.txHash}
        </Text>
        <Text size="sm" className="text-fg-secondary">
          {t('automaticRecovery.stopWaitingHint')}
        </Text>
      </Box>
    </ConfirmModal>
  );
}

/**
 * The error itself is the switch: the dialog is open while one is set, and both ways out dismiss
 * it. The text is looked up on each render, also while the dialog is closed, so
 * `sendRecoveryErrorKey` is called with null as well.
 */
function ErrorDialog({ controller: { error, dismissError } }: DialogsProps) {
  const t = useT();
  return (
    <ConfirmModal
      title={t('automaticRecovery.errorTitle')}
      isOpen={error !== null}
      onClose={dismissError}
      onConfirm={dismissError}
    >
      <Text size="sm" className="text-fg-primary">
        {t(sendRecoveryErrorKey(error))}
      </Text>
    </ConfirmModal>
  );
}
