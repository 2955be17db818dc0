/*
 * Turns the controller's current failure into a sheet with a title, an explanation and buttons.
 * The failure is held in state so that it outlasts its own dismissal, and `adviseOnError` works
 * out from it and the live controller what to offer. A funding issue brings its own panel and
 * refresh button; otherwise `MainAction` maps the advised action to a label and a call. Further
 * buttons lead to the wallets or to the pending transactions.
 */
import '@/ui/i18n/messages/ticketFunds';
import '@/ui/i18n/messages/ucard';
import '@/ui/i18n/messages/ucardErrors';
import { router } from 'expo-router';
import CircleAlert from 'lucide-react-native/icons/circle-alert';
import { useState } from 'react';
import { NetworkConfigs } from '@/config/networkConfigs';
import { clock } from '@/platform/clock/clock';
import { AppButton } from '@/ui/buttons/AppButton';
import { GradientButton } from '@/ui/buttons/presets';
import { useT } from '@/ui/i18n/t';
import type { UCardController } from '../controller/ucardController';
import { UCardSheet } from '../kit/UCardSheet';
import { adviseOnError, canRecheck, type ErrorAdvice } from './errorAdvice';
import { FundingIssue } from './FundingIssue';
import { PaymentSurroundings } from './PaymentSurroundings';

interface UCardErrorSheetProps {
  controller: UCardController;
  isOpen: boolean;
  onVerifyWallet: () => void;
}

/** What went wrong, and the one thing that helps. */
export function UCardErrorSheet({ controller, isOpen, onVerifyWallet }: UCardErrorSheetProps) {
  const t = useT();
  const { error, recovery, dismissError } = controller;
  // While the sheet slides out, it still tells what it was closed with.
  const [shown, setShown] = useState({ error, fundingIssue: controller.fundingIssue });
  // Copies only while open. Dismissing clears the error in the controller, and copying that would
  // change the text of a sheet still in view. The comparison also ends the extra render that
  // setting state here causes.
  if (isOpen && (shown.error !== error || shown.fundingIssue !== controller.fundingIssue)) {
    setShown({ error, fundingIssue: controller.fundingIssue });
  }
  const { fundingIssue } = shown;
  // The held failure overrides the controller's, while order, wallet and network stay live:
  // switching the wallet changes the advice for the same failure.
  const surroundings = { ...controller, ...shown };
  // Worked out anew on each render, with the time of that render. Nothing renders merely because
  // time passes, so the advice can be older than the moment of a press.
  const advice = adviseOnError(surroundings, recovery.readDiagnostics(), clock.monotonicNow());
  const disabled = controller.busy || controller.loading;
  // Dismisses first, so the error sheet isn't left open over the page that is pushed.
  const leaveFor = (path: '/home' | '/pending-transactions') => {
    dismissError();
    router.push(path);
  };
  // A funding issue decides the title before the kind of error is looked at.
  const title = fundingIssue
    ? t('ucard.design.fundingTitle')
    : advice.isEditing
      ? t('ucard.design.checkDetails')
      : t('ucard.paymentAttention');
  return (
    <UCardSheet
      isOpen={isOpen}
      onClose={dismissError}
      title={title}
      subtitle={t(`ucard.errors.${advice.textKey}`)}
      icon={CircleAlert}
    >
      {advice.paid ? (
        <PaymentSurroundings
          order={advice.paid}
          orderNetwork={advice.orderNetwork}
          walletNetwork={controller.selectedNetwork}
          showsPayer={!fundingIssue}
        />
      ) : null}
      {fundingIssue ? (
        <FundingIssue
          issue={fundingIssue}
          refreshDisabled={disabled}
          onRefresh={() => void controller.refresh()}
        />
      ) : (
        <MainAction
          controller={controller}
          advice={advice}
          onVerifyWallet={onVerifyWallet}
          onChooseWallet={() => leaveFor('/home')}
        />
      )}
      {advice.offersWallets ? (
        <AppButton
          variant="outline"
          text={t('ucard.design.choosePayingWallet')}
          disabled={disabled}
          onPress={() => leaveFor('/home')}
        />
      ) : null}
      {advice.offersPendingTransactions ? (
        <AppButton
          variant="outline"
          text={t('ucard.design.viewPendingTransactions')}
          disabled={disabled}
          onPress={() => leaveFor('/pending-transactions')}
        />
      ) : null}
    </UCardSheet>
  );
}

/**
 * `onChooseWallet` comes from the sheet because leaving the page also has to dismiss the error;
 * the other calls go to the controller or the page.
 */
interface MainActionProps {
  controller: UCardController;
  advice: ErrorAdvice;
  onVerifyWallet: () => void;
  onChooseWallet: () => void;
}

function MainAction({ controller, advice, onVerifyWallet, onChooseWallet }: MainActionProps) {
  const t = useT();
  const { action, paid, orderNetwork } = advice;
  // Taken off the controller and called on their own, so these functions can't rely on `this`.
  const { dismissError, checkOrder, pay, refresh, switchWalletNetwork } = controller;
  const network = orderNetwork ? NetworkConfigs[orderNetwork].fullName : '';
  // All labels and handlers are built on each render and one pair is picked by the action; a
  // handler runs only on a press. An action added to `ErrorAction` needs an entry here, or the
  // lookup doesn't compile.
  const [label, run] = {
    verifyWallet: [t('ticketFunds.verifyOwnership'), onVerifyWallet] as const,
    edit: [t('ucard.design.returnToEdit'), dismissError] as const,
    finishRequest: [
      t('ucard.recoverRequest'),
      () => (controller.pendingFreeRequest ? controller.claimFree() : controller.create()),
    ] as const,
    checkOrder: [t('ucard.checkStatus'), checkOrder] as const,
    chooseWallet: [t('ucard.design.choosePayingWallet'), onChooseWallet] as const,
    recheck: [
      t('ucard.design.recheckPayment'),
      // The order may have run out while the sheet was open.
      () => (canRecheck(controller, clock.monotonicNow()) ? pay() : checkOrder()),
    ] as const,
    switchNetwork: [
      t('ucard.switchWalletNetwork', { network }),
      () => {
        // Closes the sheet before the switch starts, so the advice for the old network doesn't
        // stay in view meanwhile.
        dismissError();
        // The keys that lead to a switch are payment keys as well, so `paid` is the order whose
        // network the label names. The test narrows the type.
        if (paid) switchWalletNetwork(paid.paymentSnapshot.chainId);
      },
    ] as const,
    refresh: [t('ucard.refreshStatus'), refresh] as const,
  }[action];
  return (
    <GradientButton
      text={label}
      disabled={controller.busy || controller.loading}
      onPress={() => void run()}
    />
  );
}
