import { type Address, type Hex, isAddress, isHash, isHex } from 'viem';
import { isRecord } from '@/api/isRecord';
import { networkToNetworkId } from '@/config/networkFamilies';
import { isSameHex } from '@/wallet/evm/isSameHex';
import type { EvmRecoveryScope } from '@/wallet/stuck-payments/recoveryScope';
import { isSerialized, readSignedTransaction } from './signedTransaction';
import type { SwapAction } from './swapOutcome';

/** One transaction that a swap needs, checked against what the user confirmed. */
export interface SwapIntent {
  chainId: number;
  from: Address;
  to: Address;
  data: Hex;
  value: bigint;
  action: SwapAction;
  /** Milliseconds since the Unix epoch. */
  expiresAt: number;
  /** The same for the same step of the same terms. */
  fingerprint: Hex;
}

type JournalledIntent = Omit<SwapIntent, 'value'> & { value: string };

interface UnsignedRecord {
  version: 1;
  /** Signing is under way or was interrupted: nothing has left the device. */
  stage: 'signing';
  intent: JournalledIntent;
  rawTransaction?: undefined;
  txHash?: undefined;
}

export interface SignedRecord {
  version: 1;
  /**
   * "signed": handed to no node yet. "unknown": about to be sent, or sent without a verdict.
   * "submitted": a node took it.
   */
  stage: 'signing' | 'signed' | 'unknown' | 'submitted';
  intent: JournalledIntent;
  rawTransaction: Hex;
  txHash: Hex;
}

/** A scope's last swap transaction. */
export type SwapJournalRecord = UnsignedRecord | SignedRecord;

/** An address's last swap transaction on a chain, whoever sent it. */
export interface SwapBarrierRecord {
  version: 1;
  /** The key of its journal. */
  owner: string;
  txHash: Hex;
  /** "unknown": it may still be in flight. "resolved": settled, or never sent. */
  stage: 'unknown' | 'resolved';
}

type ChainAddress = Pick<EvmRecoveryScope, 'network' | 'address'>;
type Fields = Record<string, unknown>;

const STAGES: readonly unknown[] = ['signing', 'signed', 'unknown', 'submitted'];
const ACTIONS: readonly unknown[] = ['approve', 'reset-allowance', 'swap'];
const OWNER = /^native_swap_v1_[0-9a-f]{64}$/;

export async function parseJournal(
  fields: Fields,
  scope: ChainAddress,
): Promise<SwapJournalRecord> {
  const { version, stage, intent, rawTransaction, txHash } = fields;
  const isOfScope =
    version === 1 &&
    isIntent(intent) &&
    intent.chainId === networkToNetworkId(scope.network) &&
    isSameHex(intent.from, scope.address);
  if (!isOfScope) return invalid();
  if (stage === 'signing' && rawTransaction === undefined && txHash === undefined) {
    return { version, stage, intent };
  }
  const record = await parseSignedJournal(fields, scope);
  const { fields: signed } = await readSignedTransaction(record.rawTransaction);
  // It may be sent again as it is, so it must do what was journalled.
  const isIntended =
    isSameHex(signed.to, intent.to) &&
    (signed.data ?? '0x') === intent.data &&
    (signed.value ?? 0n).toString() === intent.value;
  return isIntended ? record : invalid();
}

/** A signed record of any scope that sends from the address. */
export async function parseSignedJournal(
  { version, stage, intent, rawTransaction, txHash }: Fields,
  { network, address }: ChainAddress,
): Promise<SignedRecord> {
  if (version !== 1 || !isStage(stage) || !isIntent(intent) || !isSerialized(rawTransaction)) {
    return invalid();
  }
  const { hash, signer, fields } = await readSignedTransaction(rawTransaction);
  const isOwn =
    txHash === hash && fields.chainId === networkToNetworkId(network) && isSameHex(signer, address);
  return isOwn ? { version, stage, intent, rawTransaction, txHash: hash } : invalid();
}

export function parseBarrier({ version, owner, txHash, stage }: Fields): SwapBarrierRecord {
  const isBarrier =
    version === 1 &&
    typeof owner === 'string' &&
    OWNER.test(owner) &&
    isTransactionHash(txHash) &&
    txHash === txHash.toLowerCase() &&
    (stage === 'unknown' || stage === 'resolved');
  return isBarrier ? { version, owner, txHash, stage } : invalid();
}

function isStage(value: unknown): value is SignedRecord['stage'] {
  return STAGES.includes(value);
}

function isIntent(value: unknown): value is JournalledIntent {
  return (
    isRecord(value) &&
    Number.isSafeInteger(value.chainId) &&
    isAccount(value.from) &&
    isAccount(value.to) &&
    isHex(value.data) &&
    typeof value.value === 'string' &&
    ACTIONS.includes(value.action) &&
    Number.isFinite(value.expiresAt) &&
    isTransactionHash(value.fingerprint)
  );
}

function isAccount(value: unknown): value is Address {
  return typeof value === 'string' && isAddress(value, { strict: false });
}

function isTransactionHash(value: unknown): value is Hex {
  return typeof value === 'string' && isHash(value);
}

function invalid(): never {
  throw new Error('RECORD_INVALID');
}
