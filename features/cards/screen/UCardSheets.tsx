/*
 * Collects the sheets and dialogs of the card page in one place outside the scroll view. It has no
 * state of its own: what is open is read from designSheets, page, controller and the props, and
 * each closing callback goes back to the owner of that state. Some sheets are mounted only while
 * they are open; others are always mounted and receive the owner's object.
 */
import type { TicketFundsController } from '@/payments/funds/ticketFunds';
import { EvmSendRecoveryDialogs } from '@/payments/guard/EvmSendRecoveryDialogs';
import { useT } from '@/ui/i18n/t';
import { SigningCredentialDialog } from '@/wallet/sheets/SigningCredentialDialog';
import type { UCardController } from '../controller/ucardController';
import { DesignCancelSheet } from '../design/DesignCancelSheet';
import { DesignEditorSheet } from '../design/DesignEditorSheet';
import { PreviewSheet } from '../design/PreviewSheet';
import { UCardAppearanceSheet } from '../design/UCardAppearanceSheet';
import type { DesignSheets } from '../design/useDesignSheets';
import type { UCardTerms } from '../overlays/UCardAgreementSheet';
import { UCardOverlays } from '../overlays/UCardOverlays';
import { UCardPaymentSheet } from '../sheets/UCardPaymentSheet';
import { UCardUsageFeeSheet } from '../sheets/UCardUsageFeeSheet';
import type { UCardPage } from './useUCardPage';

interface UCardSheetsProps {
  funds: TicketFundsController;
  controller: UCardController;
  page: UCardPage;
  designSheets: DesignSheets;
  isFocused: boolean;
  isLoading: boolean;
  /**
   * Null while no terms are open.
   */
  terms: UCardTerms | null;
  onCloseTerms: () => void;
  areFeesOpen: boolean;
  onCloseFees: () => void;
}

/** Everything that opens over the page. */
export function UCardSheets(props: UCardSheetsProps) {
  const { funds, controller, page, designSheets, isFocused, areFeesOpen } = props;
  const { order } = controller;
  // While one of these four is open, the overlays are told that they are not focused. The payment
  // sheet is left out because paymentSelectionOpen reports it separately.
  const isSheetOpen =
    designSheets.preview !== null ||
    designSheets.isAppearanceOpen ||
    designSheets.isCancelOpen ||
    areFeesOpen;
  // A payment from the receipt takes the amount of the order, and any other takes the price of the
  // card in the reservation. The two may differ, so paymentFor has to be right before the sheet
  // opens.
  const due = page.paymentFor === 'receipt' ? order?.amount : page.reservation.card?.price;
  // The payment and fee sheets leave the tree when the screen loses focus, but nothing here resets
  // their flags. The appearance sheet is keyed by order number, so another order starts with a
  // fresh sheet and does not inherit unsaved choices.
  return (
    <>
      <UCardOverlays
        controller={controller}
        locale={page.locale}
        focused={isFocused && page.showsErrors && !isSheetOpen}
        initialLoading={props.isLoading}
        paymentSelectionOpen={page.paymentFor !== null}
        terms={props.terms}
        onCloseTerms={props.onCloseTerms}
        onVerifyWallet={() => {
          // The error is dismissed before the login begins, so that its message does not stay up
          // during it.
          controller.dismissError();
          funds.login();
        }}
      />
      {page.paymentFor && isFocused ? (
        <UCardPaymentSheet
          controller={controller}
          amount={due ?? '0'}
          onClose={page.closePayment}
          onConfirm={(option) => void page.checkout(option)}
        />
      ) : null}
      {areFeesOpen && isFocused ? <UCardUsageFeeSheet onClose={props.onCloseFees} /> : null}
      <PreviewSheet controller={controller} reservation={page.reservation} sheets={designSheets} />
      <DesignCancelSheet controller={controller} sheets={designSheets} />
      <DesignEditorSheet controller={controller} sheets={designSheets} />
      {designSheets.isFinishSheetOpen && order ? (
        <UCardAppearanceSheet
          key={order.orderNo}
          order={order}
          busy={controller.appearanceSaving}
          onClose={designSheets.closeAppearance}
          onSave={controller.updateAppearance}
        />
      ) : null}
      <PaymentCredentialDialog controller={controller} />
      <EvmSendRecoveryDialogs controller={controller.recovery} />
    </>
  );
}

function PaymentCredentialDialog({ controller }: { controller: UCardController }) {
  const t = useT();
  // Closing this dialog calls cancelPayment, so dismissing it affects the payment and not just
  // what is visible.
  return (
    <SigningCredentialDialog
      title={t('ucard.confirmPayment')}
      isOpen={controller.credentialOpen}
      kind={controller.credentialKind}
      onClose={controller.cancelPayment}
      onConfirm={controller.submitCredential}
    />
  );
}
