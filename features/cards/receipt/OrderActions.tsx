/*
 * Lists the buttons and notes that fit the present state of an order, from viewing the reserved
 * card to carrying on with a signed payment. The receipt decides which blocks appear, and the
 * controller supplies running work, an unfinished network change and the signature's state. The
 * blocks are tested one by one, so several can show together, and their order on the page is the
 * order in the code.
 */
import ArrowRight from 'lucide-react-native/icons/arrow-right';
import RefreshCw from 'lucide-react-native/icons/refresh-cw';
import { AppButton } from '@/ui/buttons/AppButton';
import { GradientButton } from '@/ui/buttons/presets';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Spinner } from '@/ui/toolkit/Spinner';
import { UCardDetailRow } from '../kit/UCardDetailRow';
import { UCardTextAction } from '../kit/UCardTextAction';
import { ucardStyles } from '../kit/ucardStyles';
import type { ReceiptPartProps } from './receiptState';

/** The ways on, the most likely first. */
export function OrderActions({ controller, receipt, callbacks }: ReceiptPartProps) {
  const t = useT();
  // `paid` carries the payment terms that the texts below read, so it is tested along with
  // `payable` wherever the asset or the paying address is shown.
  const { state, paid, payable, mayStartAnother } = receipt;
  // While a change is unfinished, its button repeats the change with the same chain and payment
  // option instead of asking for new ones.
  const { networkChange } = controller;
  // One flag for all the buttons here, so that no second action starts while one is running or the
  // order is loading.
  const disabled = controller.busy || controller.loading;
  // `payable` is either 'here' or 'elsewhere', if set to one of them, so the pay button and the
  // advice to choose another wallet exclude each other. A new order is offered by one button at
  // most: a prominent one when this order is closed, an outlined one in other states, and none
  // once it is reserved. The progress line gives way when a quote is there or the payment is being
  // sent.
  return (
    <Box className="gap-[12px]">
      {state === 'reserved' ? (
        <GradientButton
          text={t('ucard.history.viewCards')}
          disabled={disabled}
          onPress={callbacks.onViewCards}
        />
      ) : null}
      {networkChange ? (
        <GradientButton
          text={t('ucard.resumeNetworkChange')}
          disabled={disabled}
          onPress={() =>
            void controller.changeNetwork(networkChange.chainId, networkChange.paymentOptionId)
          }
        />
      ) : null}
      {payable === 'here' && paid ? (
        <Text className={ucardStyles.body}>
          {t('ucard.networkHelp', { asset: paid.paymentSnapshot.asset })}
        </Text>
      ) : null}
      {controller.busy && !controller.quote && receipt.payment !== 'beingSent' ? (
        <Working isDiscovering={controller.recovery.phase === 'discovering'} />
      ) : null}
      {payable === 'elsewhere' && paid ? (
        <>
          <Text accessibilityRole="alert" className="text-[14px] text-brand-warning-text">
            {t('ucard.errors.payerMismatch')}
          </Text>
          <UCardDetailRow
            selectable
            label={t('ucard.design.fundingWallet')}
            value={paid.paymentSnapshot.payerAddress}
          />
          <GradientButton
            text={t('ucard.design.choosePayingWallet')}
            disabled={disabled}
            onPress={callbacks.onChooseWallet}
          />
        </>
      ) : null}
      {payable === 'here' ? (
        <GradientButton
          text={t('ucard.checkAndPay')}
          icon={ArrowRight}
          disabled={disabled}
          onPress={callbacks.onChangeNetwork}
        />
      ) : null}
      {mayStartAnother && state === 'closed' ? (
        <GradientButton
          text={t('ucard.newReservation')}
          disabled={disabled}
          onPress={callbacks.onBrowse}
        />
      ) : null}
      {paid ? (
        <StatusCheck
          isQuiet={receipt.isCheckQuiet}
          disabled={disabled}
          onPress={() => void controller.checkOrder()}
        />
      ) : null}
      {mayStartAnother && state !== 'reserved' && state !== 'closed' ? (
        <AppButton
          variant="outline"
          text={t('ucard.newReservation')}
          disabled={disabled}
          onPress={callbacks.onBrowse}
        />
      ) : null}
      {receipt.isRecoverable ? (
        <SignedPayment controller={controller} isEnded={receipt.isEnded} disabled={disabled} />
      ) : null}
    </Box>
  );
}

/**
 * Tells looking for an earlier attempt apart from preparing a payment. It is a polite live region,
 * so the change from one to the other is announced.
 */
function Working({ isDiscovering }: { isDiscovering: boolean }) {
  const t = useT();
  return (
    <Box className="flex-row items-center justify-center gap-[10px] py-[8px]">
      <Spinner />
      <Text accessibilityLiveRegion="polite" className={ucardStyles.label}>
        {isDiscovering ? t('ucard.checkout.checkingPrevious') : t('ucard.checkout.preparing')}
      </Text>
    </Box>
  );
}

interface StatusCheckProps {
  /**
   * Changes only the weight of the button; the check it starts is the same.
   */
  isQuiet: boolean;
  disabled: boolean;
  onPress: () => void;
}

function StatusCheck({ isQuiet, disabled, onPress }: StatusCheckProps) {
  const t = useT();
  const label = t('ucard.checkStatus');
  // The quiet form is a subtle text action, which leaves the prominence to the other buttons.
  // Otherwise the check is itself a gradient button.
  return isQuiet ? (
    <UCardTextAction subtle label={label} icon={RefreshCw} disabled={disabled} onPress={onPress} />
  ) : (
    <GradientButton text={label} disabled={disabled} onPress={onPress} />
  );
}

interface SignedPaymentProps extends Pick<ReceiptPartProps, 'controller'> {
  /**
   * Changes only the wording: an ended order can still have a signed payment to recover, so the
   * button stays.
   */
  isEnded: boolean;
  disabled: boolean;
}

/** A payment that this device has signed can go on; it is never signed again. */
function SignedPayment({ controller, isEnded, disabled }: SignedPaymentProps) {
  const t = useT();
  // 'unknown' must not be taken for 'none': signCardPayment reports it before signing, when a
  // signature may be about to exist. Until that is settled there is a note and no button.
  if (controller.signatureState === 'unknown') {
    return <Text className={ucardStyles.footnote}>{t('ucard.checkingPaymentRecord')}</Text>;
  }
  // Without a signature on this device there is nothing to resume; resumeCardPayment would throw
  // for lack of it.
  if (controller.signatureState === 'none') return null;
  // Any other state offers to resume. That sends the kept payment and doesn't ask for a new
  // signature.
  return (
    <>
      <Text className={ucardStyles.body}>{t('ucard.recoverHelp')}</Text>
      <AppButton
        variant="outline"
        text={isEnded ? t('ucard.recoverClosed') : t('ucard.recoverOriginal')}
        disabled={disabled}
        onPress={() => void controller.resume()}
      />
    </>
  );
}
