/*
 * Keeps a list of signed deposits in key-value storage until they are forgotten, one list for each
 * service origin, user and address. Writing reads the list afresh, changes it, stores it whole and
 * then emits a signal, so that subscribers who read again find the new state. Stored text is
 * parsed defensively, and what can't be read counts as absent.
 */
import type { Hex } from 'viem';
import { isRecord } from '@/api/isRecord';
import { keyValue } from '@/platform/key-value/keyValue';
import { createSignal } from '@/platform/signal/createSignal';
import { type DepositDraft, FUND_ACCOUNT } from './depositRecords';
import type { DepositScope } from './prepareDeposit';

/** A transfer that is signed, and of which the service may not have heard. */
export interface UnreportedDeposit {
  draft: DepositDraft;
  txHash: Hex;
}

const changes = createSignal();

export const subscribeUnreportedDeposits = changes.subscribe;

type Owner = Pick<DepositScope, 'baseUrl' | 'userId' | 'address'>;

export function listUnreportedDeposits(owner: Owner): UnreportedDeposit[] {
  const text = keyValue.get(itemKey(owner));
  if (text === null) return [];
  try {
    const saved: unknown = JSON.parse(text);
    // A null from parseDeposit becomes an empty array, which flatMap drops: three items, one
    // without a txHash, give two deposits.
    return Array.isArray(saved) ? saved.flatMap((item) => parseDeposit(item) ?? []) : [];
  } catch {
    return [];
  }
}

/**
 * Keeping the same hash twice leaves one entry, with the newer draft at the end of the list.
 */
export function keepUnreportedDeposit(owner: Owner, deposit: UnreportedDeposit): void {
  const others = withoutDeposit(owner, deposit.txHash);
  keyValue.set(itemKey(owner), JSON.stringify([...others, deposit]));
  changes.emit();
}

export function forgetUnreportedDeposit(owner: Owner, txHash: Hex): void {
  const others = withoutDeposit(owner, txHash);
  if (others.length > 0) keyValue.set(itemKey(owner), JSON.stringify(others));
  else keyValue.remove(itemKey(owner));
  changes.emit();
}

function withoutDeposit(owner: Owner, txHash: Hex): UnreportedDeposit[] {
  return listUnreportedDeposits(owner).filter((deposit) => deposit.txHash !== txHash);
}

function itemKey({ baseUrl, userId, address }: Owner): string {
  // Addresses that differ only in letter case share a list, and a path in baseUrl makes no
  // difference. An invalid baseUrl makes URL throw.
  const identity = [new URL(baseUrl).origin, userId, address.toLowerCase()];
  return `zant.stock-deposits.unreported.v1:${JSON.stringify(identity)}`;
}

function parseDeposit(item: unknown): UnreportedDeposit | null {
  if (!isRecord(item) || !isRecord(item.draft)) return null;
  const { draft, txHash } = item;
  const { partnerRequestNo, blockchain, amount } = draft;
  const isSound =
    typeof partnerRequestNo === 'string' &&
    typeof blockchain === 'string' &&
    typeof amount === 'string' &&
    typeof txHash === 'string';
  return isSound
    ? {
        draft: { partnerRequestNo, blockchain, amount, target: FUND_ACCOUNT },
        txHash: txHash as Hex,
      }
    : null;
}
