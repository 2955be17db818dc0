import type { TxDirection } from './types';

type Address = string | null | undefined;

export function normalizeAddress(address: Address): string {
  return address?.trim().toLowerCase() ?? '';
}

/** Seen from the wallet; "contract" when it is neither sender nor recipient. */
export function resolveTxDirection(wallet: Address, from: Address, to: Address): TxDirection {
  const own = normalizeAddress(wallet);
  const isSender = normalizeAddress(from) === own;
  const isRecipient = normalizeAddress(to) === own;
  if (isSender) return isRecipient ? 'self' : 'outgoing';
  return isRecipient ? 'incoming' : 'contract';
}
