import { type Address, type Hex, maxUint256, type TransactionSerializable } from 'viem';
import type { CompleteGasPrices } from '@/wallet/evm/gasPrices';
import { paymentError } from './paymentError';

/** The one transaction that makes a payment. */
export interface PaymentIntent {
  readonly chainId: number;
  /** The payer, in checksum form. */
  readonly from: Address;
  /** The token's contract, or who gets the coins; in checksum form. */
  readonly to: Address;
  /** In lower case; "0x" when the payment is made in the chain's coin. */
  readonly data: Hex;
  readonly value: bigint;
  /** The digest of all that defines the payment: two intents with the same one are the same payment. */
  readonly fingerprint: Hex;
}

/** The part of the transaction that the network decides, in wei. */
export type ReservedPaymentTerms = { nonce: number; gas: bigint } & CompleteGasPrices;

/** The most that the terms cost, without what a network charges beyond gas. */
export function highestGasCost(terms: ReservedPaymentTerms): bigint {
  return terms.gas * (terms.type === 'legacy' ? terms.gasPrice : terms.maxFeePerGas);
}

export function areValidTerms(terms: ReservedPaymentTerms): boolean {
  const { nonce, gas } = terms;
  return Number.isSafeInteger(nonce) && nonce >= 0 && isCharge(gas) && hasValidPrices(terms);
}

export function toUnsignedTransaction(
  family: string,
  { chainId, to, data, value }: PaymentIntent,
  terms: ReservedPaymentTerms,
): TransactionSerializable {
  if (!areValidTerms(terms)) throw paymentError(family, 'FEE_INVALID');
  return { ...terms, chainId, to, data, value };
}

function hasValidPrices(terms: CompleteGasPrices): boolean {
  if (terms.type === 'legacy') return isCharge(terms.gasPrice);
  const { maxFeePerGas, maxPriorityFeePerGas } = terms;
  return (
    isCharge(maxFeePerGas) && maxPriorityFeePerGas >= 0n && maxPriorityFeePerGas <= maxFeePerGas
  );
}

function isCharge(value: bigint): boolean {
  return value > 0n && value <= maxUint256;
}
