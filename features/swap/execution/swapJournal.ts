/*
 * Keeps swap journals and barriers in the secure store, under keys that are hashes of the scope. A
 * journal belongs to one user and wallet on one backend, while a barrier is shared by whoever uses
 * the same address on the same chain. Reads go through one helper that tells a missing record
 * (null) from a damaged one (an error). Callers that read and then write should do both inside one
 * serialized task.
 */
import { isAddress, keccak256, stringToBytes } from 'viem';
import { isRecord } from '@/api/isRecord';
import { isEvm, networkToNetworkId } from '@/config/networkFamilies';
import { parseUrl } from '@/config/parseUrl';
import { createQueue } from '@/platform/queue/createQueue';
import { secureStore } from '@/platform/secure-store/secureStore';
import type { EvmRecoveryScope } from '@/wallet/stuck-payments/recoveryScope';
import { publicSwapError } from '../rules/publicSwapError';
import {
  parseBarrier,
  parseJournal,
  parseSignedJournal,
  type SignedRecord,
  type SwapBarrierRecord,
  type SwapJournalRecord,
} from './journalRecords';
import type { SwapScope } from './swapScope';

/**
 * One queue for the whole module, so work for different scopes waits in the same line. A task that
 * queued another and awaited it would wait for itself forever.
 */
const queue = createQueue();

/** Work on journals and barriers runs one after the other. Tasks must not queue further ones. */
export function serialize<Result>(task: () => Promise<Result>): Promise<Result> {
  return queue(task).catch((error: unknown) => {
    throw publicSwapError(error);
  });
}

export function failure(code: string, cause: unknown): Error {
  return new Error(code, { cause });
}

/** Where the scope's journal lies. */
export function key(scope: SwapScope): string {
  const { userId, walletId, accountId } = scope;
  const chainAddress = identifyChainAddress(scope);
  const url = parseUrl(scope.baseUrl);
  // The account id must be present but isn't part of the digest, so accounts with the same user,
  // wallet, address and chain share a journal.
  if (!userId || !walletId || !accountId || !url || url.username || url.password) {
    throw scopeInvalid();
  }
  const baseUrl = url.href.replace(/\/+$/, '');
  return `native_swap_v1_${digest([baseUrl, userId, walletId, ...chainAddress])}`;
}

/** Where the barrier lies that all scopes of one address on one chain share. */
export function barrierKey(scope: EvmRecoveryScope): string {
  return `native_swap_pending_v1_${digest(identifyChainAddress(scope))}`;
}

export function read(scope: SwapScope): Promise<SwapJournalRecord | null> {
  return readRecord(scope, key(scope), (fields) => parseJournal(fields, scope));
}

export function barrier(scope: EvmRecoveryScope): Promise<SwapBarrierRecord | null> {
  return readRecord(scope, barrierKey(scope), parseBarrier);
}

/** The journal behind a barrier, maybe another user's. Null when it is gone. */
export function readOwner(
  scope: EvmRecoveryScope,
  { owner, txHash }: SwapBarrierRecord,
): Promise<SignedRecord | null> {
  return readRecord(scope, owner, async (fields) => {
    const record = await parseSignedJournal(fields, scope);
    // Thrown inside the parser, so callers see SWAP_STORAGE_INVALID with this as its cause.
    if (record.txHash !== txHash) throw new Error('OTHER_TRANSACTION');
    return record;
  });
}

/** A record that can't be read back is never relied on. */
export async function save(
  recordKey: string,
  record: SwapJournalRecord | SwapBarrierRecord,
): Promise<void> {
  const text = JSON.stringify(record);
  await secureStore.set(recordKey, text);
  if ((await secureStore.get(recordKey)) !== text) throw new Error('SWAP_STORAGE_INVALID');
}

async function readRecord<Parsed>(
  scope: EvmRecoveryScope,
  recordKey: string,
  parse: (fields: Record<string, unknown>) => Parsed | Promise<Parsed>,
): Promise<Parsed | null> {
  const text = await secureStore.get(recordKey);
  scope.requireCurrent();
  // Only a missing record is null. A damaged one throws below, or it would look as if nothing were
  // pending.
  if (text === null) return null;
  try {
    const fields: unknown = JSON.parse(text);
    if (!isRecord(fields)) throw new Error('NO_RECORD');
    // The await keeps a parser's rejection inside this try; returned bare, it would escape the
    // catch.
    return await parse(fields);
  } catch (cause) {
    throw failure('SWAP_STORAGE_INVALID', cause);
  }
}

function identifyChainAddress({ network, address }: EvmRecoveryScope) {
  if (!isEvm(network) || !isAddress(address, { strict: false })) throw scopeInvalid();
  // Lower case makes every spelling of an address give the same key.
  return [networkToNetworkId(network), address.toLowerCase()];
}

function digest(parts: readonly unknown[]): string {
  // JSON keeps the parts apart: ['a','bc'] and ['ab','c'] would be the same text if simply joined.
  // Cutting the 0x leaves 64 hex digits.
  return keccak256(stringToBytes(JSON.stringify(parts))).slice(2);
}

function scopeInvalid(): Error {
  return new Error('SWAP_SCOPE_INVALID');
}
