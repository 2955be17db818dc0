/*
 * Shows the fields of a new withdrawal: the network, the receiving wallet and the amount. Choices
 * and typed text go to the flow and come back through state, so the form holds nothing itself.
 * Notices explain why a network or an amount won't do; the review button applies the same limits
 * on its own.
 */
import Wallet from 'lucide-react-native/icons/wallet';
import { useT } from '@/ui/i18n/t';
import { NetworkIcon } from '@/ui/icons/NetworkIcon';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import { DepositAmountField } from '../deposit/DepositAmountField';
import { DepositChoiceRow } from '../deposit/DepositChoiceRow';
import type { PelvastraWithdrawalRequest } from '../session/types';
import type { WithdrawalFlow, WithdrawalState } from './createWithdrawalFlow';
import type { WithdrawalEstimate } from './readWithdrawalEstimate';
import { hasValue, isMoreThanAvailable } from './withdrawalAmounts';
import {
  matchesStockWithdrawalNetwork,
  stockWithdrawalNetwork,
  withdrawalNetworkName,
} from './withdrawalNetworks';

interface WithdrawalFormProps {
  flow: WithdrawalFlow;
  state: WithdrawalState;
  /**
   * The source of the networks, the available balance and its unit.
   */
  quote: WithdrawalEstimate;
  request: PelvastraWithdrawalRequest;
}

export function WithdrawalForm({ flow, state, quote, request }: WithdrawalFormProps) {
  const t = useT();
  const { busy, blockchain, amount } = state;
  // Taken from the same array that is listed below, so comparing by identity marks the right row
  // as selected.
  const chosen = quote.networks.find((network) => network.blockchain === blockchain);
  // The wallet must be on the network that pays out. With no chosen network this is false, and the
  // notice about an unavailable network appears instead.
  const isElsewhere =
    chosen !== undefined && !matchesStockWithdrawalNetwork(request.selectedNetwork, chosen.chainId);
  // From the contract balance, the amount entered is labelled as the pledge amount; other sources
  // use the plain label.
  const label =
    request.hint.source === 'CONTRACT'
      ? t('pelvastra.withdrawal.pledgeAmount')
      : t('pelvastra.withdrawal.amount');
  // A network without decimals is listed but can't be picked, in step with the review, which needs
  // them. The wallet row has no press handler, because money goes to the wallet that signed in.
  // The amount is locked while the flow is busy, when nothing is available or when the wallet is
  // on another network. Typing 25 with 20 available stays possible and brings up the notice.
  return (
    <>
      <Field label={t('pelvastra.withdrawal.network')}>
        {quote.networks.map((network) => (
          <DepositChoiceRow
            key={network.blockchain}
            leading={
              <NetworkIcon
                network={stockWithdrawalNetwork(network.chainId)}
                size={28}
                showTestnetBadge={false}
              />
            }
            value={withdrawalNetworkName(network)}
            detail={network.assetId}
            selected={network === chosen}
            disabled={busy || network.decimals === undefined}
            onPress={() => flow.chooseNetwork(network.blockchain)}
          />
        ))}
        {isElsewhere ? (
          <Notice>
            {t('pelvastra.withdrawal.networkMismatch', { network: withdrawalNetworkName(chosen) })}
          </Notice>
        ) : null}
        {chosen ? null : <Notice>{t('pelvastra.withdrawal.networkUnavailable')}</Notice>}
      </Field>
      <Field label={t('pelvastra.withdrawal.loginWallet')}>
        <DepositChoiceRow
          leading={<Icon as={Wallet} size="lg" className="text-fg-secondary" />}
          value={request.wallet.address}
          addressField="value"
        />
      </Field>
      <Field label={label}>
        <DepositAmountField
          compact
          label={label}
          unit={quote.unit}
          amount={amount}
          editable={!busy && hasValue(quote.available) && !isElsewhere}
          onChangeText={flow.changeAmount}
        />
        <Text className="text-[13px] leading-[19px] text-fg-secondary">
          {t('pelvastra.withdrawal.available')} {quote.available} {quote.unit}
        </Text>
        {isMoreThanAvailable(amount, quote.available) ? (
          <Notice>{t('pelvastra.withdrawal.moreThanAvailable')}</Notice>
        ) : null}
      </Field>
    </>
  );
}

/**
 * Puts a caption above its content with even spacing; notices passed as children therefore sit
 * right under the control they concern.
 */
function Field({ label, children }: { label: string; children: React.ReactNode }) {
  return (
    <Box className="gap-[8px]">
      <Text className="text-[13px] leading-[19px] text-fg-secondary">{label}</Text>
      {children}
    </Box>
  );
}

/**
 * The polite live region lets a screen reader announce a notice that appears while the user is
 * typing, without interrupting what it is reading.
 */
function Notice({ children }: { children: string }) {
  return (
    <Text accessibilityLiveRegion="polite" className="text-[13px] text-brand-warning-text">
      {children}
    </Text>
  );
}
