/*
 * Turns the raw fields of a transaction into the two texts of a card, trying an ERC-20 transfer
 * first, then a plain payment, then any other call.
 */
import { decodeFunctionData, erc20Abi, formatUnits } from 'viem';
import type { Network } from '@/config/network';
import { NetworkConfigs } from '@/config/networkConfigs';
import type { Translate } from '@/ui/i18n/t';
import type { PendingEvmTransaction } from '@/wallet/stuck-payments/pendingTransaction';

/** What a transaction does, and who gets it. */
export function describePending(
  { to, value, input }: Pick<PendingEvmTransaction, 'to' | 'value' | 'input'>,
  network: Network,
  t: Translate,
): { amount: string; recipient: string } {
  // Comes first because the transaction's own recipient is the token's contract in a transfer.
  const tokenRecipient = readTokenRecipient(input);
  if (tokenRecipient) {
    return { amount: t('pendingTransactions.tokenTransfer'), recipient: tokenRecipient };
  }
  // Input of just 0x carries no call, so the value is the payment: 1500000000000000000 with 18
  // decimals reads as 1.5.
  const { decimals, symbol } = NetworkConfigs[network];
  return {
    amount:
      input === '0x'
        ? `${formatUnits(value, decimals)} ${symbol}`
        : t('pendingTransactions.contractCall'),
    recipient: to ?? '—',
  };
}

/** The contract itself is not who is paid. */
function readTokenRecipient(input: PendingEvmTransaction['input']): string | undefined {
  // Decoding throws on a selector that the ABI lacks and on empty input; both mean no token
  // transfer.
  try {
    const call = decodeFunctionData({ abi: erc20Abi, data: input });
    // Other ERC-20 calls, such as approve, decode well but count as contract calls.
    return call.functionName === 'transfer' ? call.args[0] : undefined;
  } catch {
    return undefined;
  }
}
