import { parseUnits } from 'viem';
import type { WithdrawalEstimate, WithdrawalNetwork } from './readWithdrawalEstimate';

const MAX_LENGTH = 72;

/** Above zero, as a person types it. */
export function isValidAmountText(text: string): boolean {
  return text.length <= MAX_LENGTH && /^\d+(\.\d+)?$/.test(text) && hasValue(text);
}

/** False for a text that is no amount. */
export function isMoreThanAvailable(text: string, available: string): boolean {
  // No text of this length has more decimals.
  const exactly = (amount: string) => parseUnits(amount, MAX_LENGTH);
  return isValidAmountText(text) && exactly(text) > exactly(available);
}

export function hasValue(amount: string): boolean {
  return /[1-9]/.test(amount);
}

/** Where the money goes, and how much: what was typed, or what the service gives for it. */
export function readPayout(
  quote: WithdrawalEstimate,
  blockchain: string,
  typed: string | null,
): { network: WithdrawalNetwork; payout: string } {
  const network = quote.networks.find((offered) => offered.blockchain === blockchain);
  const payout = typed ?? quote.amount ?? '';
  if (network?.decimals === undefined || !isValidAmountText(payout)) {
    throw new Error('PELVASTRA_WITHDRAWAL_QUOTE_INVALID');
  }
  return { network, payout };
}
