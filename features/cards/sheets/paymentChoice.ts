/*
 * Judges whether an option can be paid from the wallet's balances and network, and names the
 * chains that can be used. It works in whole token units, so no rounding enters the comparison.
 */
import type { Network } from '@/config/network';
import { networkIdToNetwork } from '@/config/networkConfigs';
import { paymentUnits } from '@/wallet/order-payments/paymentUnits';
import type { UCardChainId, UCardPaymentOption } from '../records/paymentOptions';
import type { UCardPaymentBalance } from './useUCardPaymentBalances';

/**
 * The record type demands an entry for each `UCardChainId`.
 */
export const CHAINS: Readonly<Record<UCardChainId, { name: string; coin: string }>> = {
  1: { name: 'Ethereum', coin: 'ETH' },
  56: { name: 'BNB Smart Chain', coin: 'BNB' },
};

export interface PaymentChoice {
  isOnNetwork: boolean;
  /** What the payer lacks; whether the coin covers the fee shows with the quote. */
  missing: 'token' | 'coin' | null;
  canContinue: boolean;
}

/** `amount` is a decimal text. */
export function judgePaymentChoice(
  option: UCardPaymentOption,
  balance: UCardPaymentBalance | undefined,
  amount: string,
  walletNetwork: Network | undefined,
): PaymentChoice {
  const isOnNetwork = networkIdToNetwork(Number(option.chainId)) === walletNetwork;
  const due = paymentUnits(amount, option.tokenDecimals, 100);
  // An unusable amount or unknown balance blocks payment without claiming that something is
  // lacking.
  if (due === null || balance?.status !== 'ready') {
    return { isOnNetwork, missing: null, canContinue: false };
  }
  const lacksToken = balance.tokenBalance < due;
  // With 10 due, 9.99 tokens and no coin give "token", as that is checked first; exactly 10 tokens
  // and no coin give "coin".
  const missing = lacksToken ? 'token' : balance.nativeBalance === 0n ? 'coin' : null;
  return { isOnNetwork, missing, canContinue: isOnNetwork && !missing };
}
