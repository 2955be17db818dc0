/*
 * Shows a transfer from top to bottom: signing account, token, amount, addresses and fee. Unlike
 * `AnalyzedTransfer` it has nothing to open or close and sets no height limit of its own.
 */
import { ScrollView } from 'react-native';
import { Numeric } from '../cards/Numeric';
import { TransferFromToAddresses } from '../cards/TransferFromToAddresses';
import { TokenIcon } from '../icons/TokenIcon';
import { Text } from '../text/Text';
import { Box } from '../toolkit/Box';
import { SigningAccount } from './SigningAccount';
import { TransferFeeRow } from './TransferFeeRow';
import type { TransferConfirmation } from './transferSummary';

/** A transfer that nothing analyses. */
export function PlainTransfer(confirmation: TransferConfirmation) {
  // The props are the confirmation itself, not an object holding it, so they can go on to the fee
  // row as they are.
  const { transferSummary: summary } = confirmation;
  // The amount and symbol may wrap, so a long number moves the symbol to the next line instead of
  // pushing it out. The sender also serves as the current address for the address card.
  return (
    <ScrollView
      bounces={false}
      showsVerticalScrollIndicator={false}
      style={{ width: '100%' }}
      contentContainerClassName="items-center gap-[14px] px-[16px]"
    >
      <SigningAccount signingAccount={summary.signingAccount} />
      <TokenIcon
        network={summary.network}
        address={summary.tokenIconAddress}
        size={64}
        showNetworkIcon
      />
      <Box className="max-w-full flex-row flex-wrap items-baseline justify-center gap-x-[8px]">
        <Numeric text={summary.amount} weight="bold" className="text-[30px] leading-[38px]" />
        <Text className="text-[17px] font-semibold text-fg-secondary">{summary.tokenSymbol}</Text>
      </Box>
      <TransferFromToAddresses
        fromAddress={summary.fromAddress}
        toAddress={summary.toAddress}
        currentAddress={summary.fromAddress}
        className="rounded-[16px] bg-brand-page-bg"
      />
      <Box className="w-full rounded-[16px] bg-brand-page-bg p-[14px]">
        <TransferFeeRow confirmation={confirmation} captionClassName="text-[17px] font-semibold" />
      </Box>
    </ScrollView>
  );
}
