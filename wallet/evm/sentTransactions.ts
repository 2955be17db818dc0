import type { Hex } from 'viem';
import { isRecord } from '@/api/isRecord';
import { clock } from '@/platform/clock/clock';
import { keyValue } from '@/platform/key-value/keyValue';

export interface SentEvmTransaction {
  hash: Hex;
  /** The sender's transaction count that it uses up. */
  nonce: number;
}

interface Note extends SentEvmTransaction {
  /** When a node took it, by the phone's clock. */
  takenAt?: number;
}

interface Sender {
  chainId: number;
  /** In any letter case. */
  address: string;
}

/** Behind one address stand many nodes: for so long some may not know what another one has taken. */
const SPREAD_MS = 2 * 60_000;

/**
 * Notes what is about to leave: some nodes don't count what waits in their pool, and the next payment
 * would take its place. Gives what takes a new note back. Memory that fails stops no payment.
 */
export function noteSentTransaction(sender: Sender, sent: SentEvmTransaction): () => void {
  const isSent = ({ hash }: SentEvmTransaction) => hash === sent.hash;
  const earlier = read(sender);
  if (earlier.some(isSent)) return () => {};
  write(sender, [...earlier, sent]);
  return () =>
    write(
      sender,
      read(sender).filter((noted) => !isSent(noted)),
    );
}

/** Notes that a node has the transaction. */
export function noteTakenTransaction(sender: Sender, hash: Hex): void {
  const takenAt = clock.phoneNow();
  write(
    sender,
    read(sender).map((noted) => (noted.hash === hash ? { ...noted, takenAt } : noted)),
  );
}

/** Of the open ones, those that a node took so lately that others may not know them yet. */
export function listJustTakenTransactions(
  sender: Sender,
  minedCount: number,
): SentEvmTransaction[] {
  return listSentTransactions(sender, minedCount).filter(isJustTaken);
}

/**
 * What was sent with a nonce that the chain hasn't counted yet. Older notes are dropped, but not while
 * the next node may lag behind the block.
 */
export function listSentTransactions(sender: Sender, minedCount: number): Note[] {
  const noted = read(sender);
  const isOpen = ({ nonce }: Note) => nonce >= minedCount;
  const kept = noted.filter((note) => isOpen(note) || isJustTaken(note));
  if (kept.length < noted.length) write(sender, kept);
  return noted.filter(isOpen);
}

function isJustTaken({ takenAt }: Note): boolean {
  const now = clock.phoneNow();
  // A time ahead is from before the clock was set back, and may stay ahead for days.
  return takenAt !== undefined && takenAt <= now && now - takenAt < SPREAD_MS;
}

function read(sender: Sender): Note[] {
  try {
    const saved: unknown = JSON.parse(keyValue.get(itemKey(sender)) ?? '[]');
    return Array.isArray(saved) ? saved.filter(isNote) : [];
  } catch {
    return [];
  }
}

function write(sender: Sender, noted: readonly Note[]): void {
  try {
    if (noted.length > 0) keyValue.set(itemKey(sender), JSON.stringify(noted));
    else keyValue.remove(itemKey(sender));
  } catch {
    // The node's own count remains.
  }
}

function isNote(saved: unknown): saved is Note {
  return (
    isRecord(saved) &&
    /^0x[\da-f]{64}$/.test(String(saved.hash)) &&
    Number.isSafeInteger(saved.nonce) &&
    (saved.takenAt === undefined || Number.isFinite(saved.takenAt))
  );
}

function itemKey({ chainId, address }: Sender): string {
  return `zant.evm.sent.v1:${chainId}:${address.toLowerCase()}`;
}
