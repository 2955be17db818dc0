/*
 * Lets the payer pick a payment option, shows the contract and receiver that belong to it, and
 * hands the option to `onConfirm`. A press selects the option and asks the wallet for its chain;
 * the new network comes back through the controller, and `judgePaymentChoice` weighs it with the
 * balance in each render. The continue button opens only when that judgement allows it and the
 * controller is neither busy nor loading.
 */
import '@/ui/i18n/messages/ucard';
import Wallet from 'lucide-react-native/icons/wallet';
import { useState } from 'react';
import { AppButton } from '@/ui/buttons/AppButton';
import { GradientButton } from '@/ui/buttons/presets';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import type { UCardController } from '../controller/ucardController';
import { UCardDetailRow } from '../kit/UCardDetailRow';
import { UCardSheet } from '../kit/UCardSheet';
import { ucardStyles } from '../kit/ucardStyles';
import type { UCardPaymentOption } from '../records/paymentOptions';
import { PaymentOptionCard } from './PaymentOptionCard';
import { CHAINS, judgePaymentChoice, type PaymentChoice } from './paymentChoice';
import { useUCardPaymentBalances } from './useUCardPaymentBalances';

interface UCardPaymentSheetProps {
  controller: UCardController;
  /** Due, as a decimal text. */
  amount: string;
  onClose: () => void;
  /**
   * Gets the whole option, not only its id; the sheet doesn't close itself afterwards.
   */
  onConfirm: (option: UCardPaymentOption) => void;
}

/** Which stablecoin to pay with, and on which chain. */
export function UCardPaymentSheet(props: UCardPaymentSheetProps) {
  const { controller, amount, onClose, onConfirm } = props;
  const { config, busy, loading, selectedAddress, selectedNetwork } = controller;
  const t = useT();
  // A config that isn't there yet is treated like one without options: the sheet says that payment
  // is unavailable.
  const options = config?.paymentOptions ?? [];
  const { balances, refresh } = useUCardPaymentBalances(selectedAddress, options);
  // Only the id is kept. The option is looked up again in each render, so the addresses shown come
  // from the current config, and an option that has gone from it leaves nothing chosen and the
  // button disabled.
  const [chosenId, setChosenId] = useState<UCardPaymentOption['id']>();
  const chosen = options.find(({ id }) => id === chosenId);
  // Undefined while nothing is chosen, which disables the button and shows no warning.
  const choice =
    chosen && judgePaymentChoice(chosen, balances.get(chosen.id), amount, selectedNetwork);
  // Says "switching" while the wallet is on another chain than the chosen option's, and also while
  // the controller loads after a choice.
  const isSwitching = choice !== undefined && (!choice.isOnNetwork || loading);
  return (
    <UCardSheet
      isOpen
      onClose={onClose}
      title={t('ucard.checkout.title')}
      subtitle={t('ucard.checkout.help')}
      icon={Wallet}
    >
      {options.length ? (
        <Box accessibilityRole="radiogroup" className="gap-[12px]">
          {options.map((option) => (
            <PaymentOptionCard
              key={option.id}
              option={option}
              balance={balances.get(option.id)}
              amount={amount}
              selected={option.id === chosenId}
              disabled={busy}
              onPress={() => {
                setChosenId(option.id);
                // Asked for on every press, so pressing the selected option again repeats the
                // request after a switch that didn't happen.
                controller.switchWalletNetwork(option.chainId);
              }}
            />
          ))}
        </Box>
      ) : (
        <Text className={ucardStyles.body}>{t('ucard.checkout.unavailable')}</Text>
      )}
      {chosen ? (
        <>
          <UCardDetailRow
            selectable
            label={t('ucard.checkout.tokenContract')}
            value={chosen.tokenAddress}
          />
          <UCardDetailRow selectable label={t('ucard.receiver')} value={chosen.receiverAddress} />
        </>
      ) : null}
      <Text className={ucardStyles.footnote}>{t('ucard.checkout.cacheHelp')}</Text>
      {chosen ? <Missing option={chosen} missing={choice?.missing} /> : null}
      <GradientButton
        text={isSwitching ? t('ucard.checkout.switching') : t('ucard.checkout.continue')}
        disabled={!choice?.canContinue || busy || loading}
        onPress={() => chosen && onConfirm(chosen)}
      />
      <AppButton
        variant="outline"
        text={t('ucard.checkout.refresh')}
        disabled={busy}
        onPress={refresh}
      />
    </UCardSheet>
  );
}

interface MissingProps {
  option: UCardPaymentOption;
  /**
   * Null when nothing is known to be lacking, undefined when there is no judgement; neither shows
   * a warning.
   */
  missing: PaymentChoice['missing'] | undefined;
}

function Missing({ option, missing }: MissingProps) {
  const t = useT();
  if (!missing) return null;
  // The token warning names the option's asset, the other one the chain's coin: for an option on
  // chain 56 that is BNB. As an alert it is announced when it appears.
  return (
    <Text accessibilityRole="alert" className="text-[14px] text-brand-warning-text">
      {missing === 'token'
        ? t('ucard.checkout.insufficientToken', { asset: option.asset })
        : t('ucard.checkout.missingGas', { asset: CHAINS[option.chainId].coin })}
    </Text>
  );
}
