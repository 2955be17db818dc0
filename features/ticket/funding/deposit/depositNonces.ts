import { getAddress, keccak256, stringToBytes } from 'viem';
import { isRecord } from '@/api/isRecord';
import { secureStore } from '@/platform/secure-store/secureStore';
import { inDepositTurn } from './inDepositTurn';
import type { PlatformUSDTFundingRecord } from './platformUSDTFundingRecords';

/** Whose nonces these are: one table for all users and services of the device. */
interface Sender {
  chainId: number;
  from: string;
}

/** The nonce of each deposit that may have been signed, by transfer number. */
type DepositNonceReservations = Record<string, number>;

/** Keeps two deposits from being signed with one nonce: only one of them could ever be mined. */
export async function reserveDepositNonce(
  sender: Sender,
  transferNo: string,
  quoted: number,
  requireCurrent: () => void,
): Promise<number> {
  const saved = await readReservations(sender);
  requireCurrent();
  const open = Object.entries(saved).filter(([, nonce]) => nonce >= quoted);
  const reservations = Object.fromEntries(open);
  const next = Math.max(quoted, ...open.map(([, nonce]) => nonce + 1));
  const nonce = reservations[transferNo] ?? next;
  if (!isNonce(nonce)) throw new Error('TICKET_USDT_DEPOSIT_QUOTE_INVALID');
  await writeReservations(sender, { ...reservations, [transferNo]: nonce });
  requireCurrent();
  return nonce;
}

/** For a deposit that wasn't signed after all. */
export async function releaseDepositNonce(
  sender: Sender,
  transferNo: string,
  nonce: number,
): Promise<void> {
  const { [transferNo]: reserved, ...others } = await readReservations(sender);
  if (reserved === nonce) await writeReservations(sender, others);
}

/** For a deposit that has ended: what was signed for it is never sent any more. */
export function forgetDepositNonce(record: PlatformUSDTFundingRecord): Promise<void> {
  const sender = { chainId: Number(record.chainId), from: record.walletAddress };
  return inDepositTurn(async () => {
    const { [record.transferNo]: reserved, ...others } = await readReservations(sender);
    if (reserved !== undefined) await writeReservations(sender, others);
  });
}

async function readReservations(sender: Sender): Promise<DepositNonceReservations> {
  const saved: unknown = JSON.parse((await secureStore.get(itemKey(sender))) ?? '{}');
  if (!isRecord(saved) || !hasNonces(saved)) throw storageInvalid();
  return saved;
}

async function writeReservations(
  sender: Sender,
  reservations: DepositNonceReservations,
): Promise<void> {
  const text = JSON.stringify(reservations);
  const key = itemKey(sender);
  await secureStore.set(key, text);
  if ((await secureStore.get(key)) !== text) throw storageInvalid();
}

function itemKey({ chainId, from }: Sender): string {
  const sender = JSON.stringify([chainId, getAddress(from)]);
  return `ticket_usdt_nonces_v1_${keccak256(stringToBytes(sender)).slice(2)}`;
}

function hasNonces(saved: Record<string, unknown>): saved is DepositNonceReservations {
  return Object.values(saved).every(isNonce);
}

function isNonce(value: unknown): value is number {
  return Number.isSafeInteger(value) && Number(value) >= 0;
}

function storageInvalid(): Error {
  return new Error('TICKET_USDT_DEPOSIT_STORAGE_INVALID');
}
