import { type Address, type Hex, isAddress, isHash, maxUint256, zeroAddress } from 'viem';
import { isSameHex } from '@/wallet/evm/isSameHex';

/** What the swap's partner keeps of the trade. */
export interface SwapPartnerFee {
  token: Address;
  recipient: Address;
  amount: bigint;
}

/** What the user confirms. Amounts are in base units, fees in wei. */
export interface SwapTerms {
  readonly chainId: number;
  readonly wallet: Address;
  readonly recipient: Address;
  readonly source: Address;
  readonly destination: Address;
  readonly spender: Address;
  readonly router: Address;
  readonly amount: bigint;
  /** The least that the swap may pay out. */
  readonly minimum: bigint;
  /** The most that the swap transaction may cost. */
  readonly feeLimit: bigint;
  readonly partnerFee: Readonly<SwapPartnerFee> | null;
  /** Milliseconds since the Unix epoch. */
  readonly expiresAt: number;
  readonly approvalRequired: boolean;
  /** The most that the approval may cost; 0 when none is needed. */
  readonly approvalFeeLimit: bigint;
  /** Names the swap transaction that these terms were built from. */
  readonly fingerprint: Hex;
}

const ADDRESS_FIELDS = [
  'wallet',
  'recipient',
  'source',
  'destination',
  'spender',
  'router',
] as const satisfies readonly (keyof SwapTerms)[];

export function isPositiveAmount(value: bigint): boolean {
  return value > 0n && value <= maxUint256;
}

function isUsableAddress(address: string): boolean {
  return isAddress(address, { strict: false }) && address !== zeroAddress;
}

export function validTerms(terms: SwapTerms): boolean {
  return (
    Number.isSafeInteger(terms.chainId) &&
    terms.chainId > 0 &&
    ADDRESS_FIELDS.every((field) => isUsableAddress(terms[field])) &&
    [terms.amount, terms.minimum, terms.feeLimit].every(isPositiveAmount) &&
    Number.isFinite(terms.expiresAt) &&
    isSameHex(terms.recipient, terms.wallet) &&
    !isSameHex(terms.source, terms.destination) &&
    (terms.partnerFee === null || isValidPartnerFee(terms.partnerFee, terms))
  );
}

function isValidPartnerFee(fee: SwapPartnerFee, terms: SwapTerms): boolean {
  return (
    (isSameHex(fee.token, terms.source) || isSameHex(fee.token, terms.destination)) &&
    isUsableAddress(fee.recipient) &&
    !isSameHex(fee.recipient, terms.wallet) &&
    isPositiveAmount(fee.amount)
  );
}

/** Why the terms can't be traded on, or null. */
export function invalidTerms(terms: SwapTerms, now: number): string | null {
  if (!validTerms(terms)) return 'SWAP_INTENT_INVALID';
  return terms.expiresAt <= now ? 'SWAP_QUOTE_EXPIRED' : null;
}

/** Why fresh terms need another look of the user, or null: they may be better, but never worse. */
export function reviewChange(accepted: SwapTerms, fresh: SwapTerms, now: number): string | null {
  const invalid = invalidTerms(accepted, now) ?? invalidTerms(fresh, now);
  if (invalid) return invalid;
  if (!isHash(fresh.fingerprint)) return 'SWAP_INTENT_INVALID';
  const isSameTrade =
    fresh.chainId === accepted.chainId &&
    fresh.amount === accepted.amount &&
    fresh.minimum >= accepted.minimum &&
    ADDRESS_FIELDS.every((field) => isSameHex(fresh[field], accepted[field])) &&
    isPartnerFeeKept(accepted.partnerFee, fresh.partnerFee);
  if (!isSameTrade) return 'SWAP_TERMS_CHANGED';
  return fresh.feeLimit > accepted.feeLimit ? 'SWAP_FEE_CHANGED' : null;
}

function isPartnerFeeKept(accepted: SwapPartnerFee | null, fresh: SwapPartnerFee | null): boolean {
  if (accepted === null || fresh === null) return accepted === fresh;
  return (
    isSameHex(fresh.token, accepted.token) &&
    isSameHex(fresh.recipient, accepted.recipient) &&
    fresh.amount <= accepted.amount
  );
}
