/*
 * Picks the buttons under the withdrawal sheet by how far the flow has come. Active terms lead to
 * the history and perhaps a new order, a quote leads to the review, and an error with neither
 * offers to load again. With none of the three there is no button, as the sheet still shows its
 * spinner.
 */
import { AppButton } from '@/ui/buttons/AppButton';
import { GradientButton } from '@/ui/buttons/presets';
import { useT } from '@/ui/i18n/t';
import type { PelvastraWithdrawalRequest } from '../session/types';
import type { WithdrawalFlow, WithdrawalState } from './createWithdrawalFlow';
import { hasValue, isMoreThanAvailable, isValidAmountText } from './withdrawalAmounts';
import { mustRetryFromFunding } from './withdrawalGuidance';
import { matchesStockWithdrawalNetwork } from './withdrawalNetworks';

interface WithdrawalActionsProps {
  flow: WithdrawalFlow;
  state: WithdrawalState;
  request: PelvastraWithdrawalRequest;
  isEnded: boolean;
  onHistory: () => void;
}

export function WithdrawalActions(props: WithdrawalActionsProps) {
  const { flow, state, request, isEnded, onHistory } = props;
  const t = useT();
  const { activeTerms, order, quote, error, busy } = state;
  if (activeTerms) {
    // A new order is offered once the last one has ended, unless the money must first be retried
    // from the funding balance. The history button then steps back to an outline so that the new
    // order stands out.
    const isRoomMade = isEnded && !mustRetryFromFunding(activeTerms.source, order, request.hint);
    return (
      <>
        <AppButton
          variant={isRoomMade ? 'outline' : 'solid'}
          text={t('pelvastra.withdrawal.history')}
          disabled={busy}
          onPress={onHistory}
        />
        {isRoomMade ? (
          <GradientButton
            text={t('pelvastra.withdrawal.newOrder')}
            isLoading={busy}
            onPress={() => void flow.startAnother()}
          />
        ) : null}
      </>
    );
  }
  if (quote) return <ReviewButton flow={flow} state={state} quote={quote} request={request} />;
  return error ? (
    <AppButton
      variant="outline"
      text={t('pelvastra.withdrawal.refresh')}
      onPress={() => void flow.load()}
    />
  ) : null;
}

interface ReviewButtonProps extends Pick<WithdrawalActionsProps, 'flow' | 'state' | 'request'> {
  quote: NonNullable<WithdrawalState['quote']>;
}

function ReviewButton({ flow, state, quote, request }: ReviewButtonProps) {
  const t = useT();
  const { blockchain, amount, busy } = state;
  // Undefined if the state's blockchain isn't among the quoted networks.
  const chosen = quote.networks.find((network) => network.blockchain === blockchain);
  const isElsewhere =
    chosen !== undefined && !matchesStockWithdrawalNetwork(request.selectedNetwork, chosen.chainId);
  const isFunded = hasValue(quote.available);
  // The first obstacle names the button: the wrong network comes before an empty balance, so a
  // user with both is told to switch first.
  const label = isElsewhere
    ? t('pelvastra.withdrawal.switchNetwork')
    : isFunded
      ? t('pelvastra.withdrawal.review')
      : t('pelvastra.withdrawal.noAvailable');
  // Missing decimals block the review too, and this also covers the case of no chosen network, for
  // which isElsewhere is false. With 20 available, an amount of 25 keeps the button disabled
  // although its label still says review.
  const canReview =
    !isElsewhere &&
    isFunded &&
    isValidAmountText(amount) &&
    !isMoreThanAvailable(amount, quote.available) &&
    chosen?.decimals !== undefined;
  return (
    <GradientButton
      text={label}
      isLoading={busy}
      disabled={!canReview}
      onPress={() => void flow.openReview()}
    />
  );
}
