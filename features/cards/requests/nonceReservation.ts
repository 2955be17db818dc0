import { getAddress } from 'viem';
import { isRecord } from '@/api/isRecord';
import { secureStore } from '@/platform/secure-store/secureStore';
import { digest, writeSecurely } from './secureItems';

/** The highest nonce that a card payment of an address was to be signed with on this device. */
export interface UCardNonceReservation {
  requestId: string;
  nonce: number;
}

interface Payer {
  chainId: number;
  address: string;
}

/**
 * Keeps two card payments from being signed with one nonce. Gives what takes the reservation back
 * when nothing was signed after all.
 */
export async function reserveUCardNonce(
  chainId: number,
  address: string,
  requestId: string,
  nonce: number,
): Promise<() => Promise<void>> {
  if ((chainId !== 1 && chainId !== 56) || !isNonce(nonce)) throw new Error('UCARD_NONCE_INVALID');
  const key = itemKey({ chainId, address });
  const isTaken = Object.values(await readNonces(key)).some((reserved) => reserved >= nonce);
  if (isTaken) throw new Error('UCARD_ORIGINAL_REQUIRED');
  const reservation = { [requestId]: nonce };
  await writeSecurely(key, reservation);
  return async () => {
    const isOwn = (await secureStore.get(key)) === JSON.stringify(reservation);
    if (!isOwn) throw new Error('UCARD_STORAGE_CHANGED');
    await secureStore.remove(key);
  };
}

export async function readUCardNonce(payer: Payer): Promise<UCardNonceReservation | null> {
  const [entry] = Object.entries(await readNonces(itemKey(payer)));
  return entry ? { requestId: entry[0], nonce: entry[1] } : null;
}

/** For a request whose payment was never sent and never will be. */
export async function forgetUCardNonce(payer: Payer, requestId: string): Promise<void> {
  const reservation = await readUCardNonce(payer);
  if (reservation?.requestId === requestId) await secureStore.remove(itemKey(payer));
}

async function readNonces(key: string): Promise<Record<string, number>> {
  const text = await secureStore.get(key);
  const saved: unknown = text === null ? {} : JSON.parse(text);
  if (!isRecord(saved) || !hasNonces(saved)) throw new Error('UCARD_STORAGE_INVALID');
  return saved;
}

function itemKey({ chainId, address }: Payer): string {
  return `ucard_nonces_v1_${digest(JSON.stringify([chainId, getAddress(address).toLowerCase()]))}`;
}

function hasNonces(saved: Record<string, unknown>): saved is Record<string, number> {
  return Object.values(saved).every(isNonce);
}

function isNonce(value: unknown): value is number {
  return Number.isSafeInteger(value) && Number(value) >= 0;
}
