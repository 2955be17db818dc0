/*
 * Keeps the receipts of read update notices in the key-value store, at most 128, oldest first. The
 * list is parsed once and then shared in memory, so changes to a receipt last over a restart only
 * after a save. Damaged storage is reported and counts as empty.
 */
import { isRecord } from '@/api/isRecord';
import { captureError } from '@/api/log/captureError';
import { keyValue } from '@/platform/key-value/keyValue';

/** Says that an account has read an update notice on this phone. */
export interface OtaNoticeReceipt {
  accountId: string;
  /** Of the message. */
  code: string;
  updateId: string;
  /** The server knows. */
  synced?: boolean;
}

const KEY = 'ota-notice-reads-v1';
const MAX_RECEIPTS = 128;

let cached: OtaNoticeReceipt[] | null = null;

/** Everybody gets the same list; `saveOtaReceipts` keeps what was changed in it. */
export function loadOtaReceipts(): OtaNoticeReceipt[] {
  cached ??= parseReceipts(keyValue.get(KEY)).slice(-MAX_RECEIPTS);
  return cached;
}

export function saveOtaReceipts(): void {
  keyValue.set(KEY, JSON.stringify(loadOtaReceipts()));
}

export function findOtaReceipt(accountId: string, code: string): OtaNoticeReceipt | undefined {
  return loadOtaReceipts().find(
    (receipt) => receipt.accountId === accountId && receipt.code === code,
  );
}

export function addOtaReceipt(receipt: OtaNoticeReceipt): void {
  const receipts = loadOtaReceipts();
  receipts.push(receipt);
  // Trims in place, because callers share this array. With 129 receipts the oldest goes; a
  // negative count removes nothing.
  receipts.splice(0, receipts.length - MAX_RECEIPTS);
  saveOtaReceipts();
}

function parseReceipts(text: string | null): OtaNoticeReceipt[] {
  try {
    const stored: unknown = JSON.parse(text ?? '[]');
    // One bad entry is dropped without losing the others.
    return Array.isArray(stored) ? stored.filter(isReceipt) : [];
  } catch (error) {
    captureError(error, { operation: 'read_ota_receipts' });
    return [];
  }
}

function isReceipt(value: unknown): value is OtaNoticeReceipt {
  if (!isRecord(value)) return false;
  // The synced flag isn't checked here.
  return [value.accountId, value.code, value.updateId].every((field) => typeof field === 'string');
}
