import { getAddress, keccak256, stringToBytes } from 'viem';
import { isRecord } from '@/api/isRecord';
import type { SocialWalletDepositIntent } from '@/im/model/money/depositIntent';
import { secureStore } from '@/platform/secure-store/secureStore';

/** Whose nonces these are: one table for all users and services of the device. */
interface Payer {
  chainId: number;
  /** In any letter case. */
  from: string;
}

/** The nonce of each deposit that may have been signed, by the fingerprint of its transfer. */
type DepositNonceReservations = Record<string, number>;

/** Refuses a nonce that another deposit may have been signed with. The same deposit may ask again. */
export async function reserveDepositNonce(
  intent: SocialWalletDepositIntent,
  nonce: number,
  requireCurrent: () => void,
): Promise<void> {
  const { fingerprint } = intent;
  const saved = await readReservations(intent);
  requireCurrent();
  const open = Object.entries(saved).filter(([, reserved]) => reserved >= nonce);
  const isFree = open.every(([owner, reserved]) => owner === fingerprint && reserved === nonce);
  if (!isFree) throw new Error('SOCIAL_WALLET_DEPOSIT_NONCE_RESERVED');
  await writeReservations(intent, { [fingerprint]: nonce });
  requireCurrent();
}

/** For a deposit that wasn't signed after all. */
export async function releaseDepositNonce(
  intent: SocialWalletDepositIntent,
  nonce: number,
): Promise<void> {
  const { [intent.fingerprint]: reserved, ...others } = await readReservations(intent);
  if (reserved === nonce) await writeReservations(intent, others);
}

/** For a payer none of whose earlier deposits stands in the way of a new one. */
export function forgetDepositNonces(payer: Payer): Promise<void> {
  return secureStore.remove(itemKey(payer));
}

async function readReservations(payer: Payer): Promise<DepositNonceReservations> {
  const saved: unknown = JSON.parse((await secureStore.get(itemKey(payer))) ?? '{}');
  if (!isRecord(saved) || !hasNonces(saved)) throw storageInvalid();
  return saved;
}

async function writeReservations(
  payer: Payer,
  reservations: DepositNonceReservations,
): Promise<void> {
  const text = JSON.stringify(reservations);
  const key = itemKey(payer);
  await secureStore.set(key, text);
  if ((await secureStore.get(key)) !== text) throw storageInvalid();
}

function itemKey({ chainId, from }: Payer): string {
  const payer = JSON.stringify([chainId, getAddress(from)]);
  return `social_wallet_nonces_v1_${keccak256(stringToBytes(payer)).slice(2)}`;
}

function hasNonces(saved: Record<string, unknown>): saved is DepositNonceReservations {
  return Object.values(saved).every((nonce) => Number.isSafeInteger(nonce) && Number(nonce) >= 0);
}

function storageInvalid(): Error {
  return new Error('SOCIAL_WALLET_DEPOSIT_STORAGE_INVALID');
}
