import type { Hex } from 'viem';
import { isRecord } from '@/api/isRecord';
import { keyValue } from '@/platform/key-value/keyValue';

export interface SentEvmTransaction {
  hash: Hex;
  /** The sender's transaction count that it uses up. */
  nonce: number;
}

interface Sender {
  chainId: number;
  /** In any letter case. */
  address: string;
}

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

/** What was sent with a nonce that the chain hasn't counted yet; older notes are dropped. */
export function listSentTransactions(sender: Sender, minedCount: number): SentEvmTransaction[] {
  const noted = read(sender);
  const open = noted.filter(({ nonce }) => nonce >= minedCount);
  if (open.length < noted.length) write(sender, open);
  return open;
}

function read(sender: Sender): SentEvmTransaction[] {
  try {
    const saved: unknown = JSON.parse(keyValue.get(itemKey(sender)) ?? '[]');
    return Array.isArray(saved) ? saved.filter(isSentTransaction) : [];
  } catch {
    return [];
  }
}

function write(sender: Sender, noted: readonly SentEvmTransaction[]): void {
  try {
    if (noted.length > 0) keyValue.set(itemKey(sender), JSON.stringify(noted));
    else keyValue.remove(itemKey(sender));
  } catch {
    // The node's own count remains.
  }
}

function isSentTransaction(saved: unknown): saved is SentEvmTransaction {
  return (
    isRecord(saved) &&
    /^0x[\da-f]{64}$/.test(String(saved.hash)) &&
    Number.isSafeInteger(saved.nonce)
  );
}

function itemKey({ chainId, address }: Sender): string {
  return `zant.evm.sent.v1:${chainId}:${address.toLowerCase()}`;
}
