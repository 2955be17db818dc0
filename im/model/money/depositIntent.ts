/*
 * Rebuilds the transfer of a deposit from its record and compares it with the transaction that the
 * record carries. The record's own fields are checked first, then the amount is converted, the
 * receiver read and the transfer built. Only a record that agrees at each step yields an intent;
 * the checks here fail with the error of depositInvalid.
 */
import {
  type Address,
  encodeFunctionData,
  erc20Abi,
  getAddress,
  type Hex,
  isAddress,
  keccak256,
  stringToBytes,
  zeroAddress,
} from 'viem';
import { isOneOf } from '../fieldChecks';
import { DEPOSIT_STATUSES, type SocialWalletDepositRecord } from './depositRecord';
import {
  isSocialWalletAsset,
  requireSocialWalletExecutionPolicy,
  SOCIAL_WALLET_ASSETS,
  type SocialWalletAsset,
} from './socialWalletPolicy';
import { parseSocialWalletUnits } from './socialWalletUnits';

/** The one transfer that a deposit's record stands for. Nothing else is ever signed for it. */
export interface SocialWalletDepositIntent {
  readonly chainId: number;
  readonly from: Address;
  /** The receiver, or the token's contract. */
  readonly to: Address;
  readonly receiver: Address;
  readonly data: Hex;
  readonly value: bigint;
  /** In the chain's units. */
  readonly amount: bigint;
  readonly asset: SocialWalletAsset;
  /** Quotes, signatures and records of one transfer share it. */
  readonly fingerprint: Hex;
}

const REQUEST_ID = /^[A-Za-z\d][\w.:-]{0,127}$/;
const ATOMIC_AMOUNT = /^[1-9]\d{0,77}$/;
const UINT256_END = 2n ** 256n;

export function depositInvalid(): Error {
  return new Error('SOCIAL_WALLET_DEPOSIT_INTENT_INVALID');
}

/** Worked out from the record and this app's own table of tokens; the record must agree with it. */
export function socialWalletDepositIntent(
  record: SocialWalletDepositRecord,
  payer: string,
): SocialWalletDepositIntent {
  const { chainId } = requireSocialWalletExecutionPolicy();
  const { id, requestId, asset, transaction } = record;
  // These checks come before the amount and the transfer, which look the asset up in the table and
  // need it to be a known one.
  const isKnown =
    REQUEST_ID.test(requestId) &&
    Number.isSafeInteger(id) &&
    id > 0 &&
    record.chainId === chainId &&
    isSocialWalletAsset(asset) &&
    isOneOf(record.status, DEPOSIT_STATUSES);
  const from = readAddress(record.payer);
  if (!isKnown || from !== readAddress(payer)) throw depositInvalid();

  const amount = readAtomicAmount(record);
  const receiver = readAddress(record.recipient);
  const transfer = buildTransfer(record, receiver, amount);
  // Addresses are compared once both are checksummed, but value and call data as plain text: the
  // same bytes in capital letters are refused.
  const isOrdered =
    transaction.chainId === chainId &&
    readAddress(transaction.to) === transfer.to &&
    transaction.value === transfer.value.toString() &&
    transaction.data === transfer.data;
  if (!isOrdered) throw depositInvalid();

  const { to, data, value } = transfer;
  // The id and request id are part of it, so two deposits with equal transfers differ. The order
  // counts, and bigints go in as text because JSON.stringify throws on them.
  const identity = [id, requestId, chainId, from, asset, to, receiver, data, `${value}`];
  const fingerprint = keccak256(stringToBytes(JSON.stringify([...identity, `${amount}`])));
  return { chainId, from, to, receiver, data, value, amount, asset, fingerprint };
}

/**
 * The coin goes straight to the receiver as value. A token goes to its contract, with receiver and
 * amount in the call data and a value of 0.
 */
function buildTransfer(
  { asset, tokenAddress }: SocialWalletDepositRecord,
  receiver: Address,
  amount: bigint,
): { to: Address; data: Hex; value: bigint } {
  const contract = SOCIAL_WALLET_ASSETS[asset].tokenAddress;
  if (contract === '') {
    if (tokenAddress !== '') throw depositInvalid();
    return { to: receiver, data: '0x', value: amount };
  }
  const to = readAddress(tokenAddress);
  if (to !== readAddress(contract)) throw depositInvalid();
  const args = [receiver, amount] as const;
  const data = encodeFunctionData({ abi: erc20Abi, functionName: 'transfer', args });
  return { to, data, value: 0n };
}

/** The record names its amount twice; both must be the same. */
function readAtomicAmount({ asset, amount, amountAtomic }: SocialWalletDepositRecord): bigint {
  const units = parseSocialWalletUnits(amount, asset);
  // Zero units are falsy, so a deposit of nothing is refused too.
  if (!units || !ATOMIC_AMOUNT.test(amountAtomic)) throw depositInvalid();
  const { chainDecimals, packetDecimals } = SOCIAL_WALLET_ASSETS[asset];
  // With 18 decimals on the chain and 6 in the wallet, 1.5 would be 1,500,000 units, times 10^12.
  // The chain must have at least as many decimals as the wallet, since a negative bigint exponent
  // throws.
  const atomic = units * 10n ** BigInt(chainDecimals - packetDecimals);
  if (atomic >= UINT256_END || atomic !== BigInt(amountAtomic)) throw depositInvalid();
  return atomic;
}

/** Checksummed, whatever the letter case that it came in. */
function readAddress(text: unknown): Address {
  // isAddress takes the capitals of a mixed-case address as a checksum; in small letters the
  // address passes whatever they were.
  const address = typeof text === 'string' ? text.toLowerCase() : '';
  if (!isAddress(address) || address === zeroAddress) throw depositInvalid();
  return getAddress(address);
}
