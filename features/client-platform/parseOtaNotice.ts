/*
 * Turns unknown data into typed releases and notices, or null if a single field is off.
 * parseOtaNotice checks the type and the two fields of its own and leaves the rest to
 * parseOtaRelease, which also takes data without a type.
 */
import { isRecord } from '@/api/isRecord';

/** A published over-the-air update, as pushes and messages tell of it. */
export interface OtaRelease {
  updateId: string;
  runtimeVersion: string;
  audience: 'internal' | 'external';
  /** In milliseconds. */
  publishedAt: number;
}

/** The push that announces it to one account. */
export interface OtaNotice extends OtaRelease {
  accountId: string;
  messageCode: string;
}

export const OTA_NOTICE_TYPE = 'zant.ota.update';
/**
 * Lower-case hex only: the same id in capitals is refused.
 */
const UPDATE_ID = /^[0-9a-f]{8}(-[0-9a-f]{4}){3}-[0-9a-f]{12}$/;
const MAX_VERSION_LENGTH = 64;

export function parseOtaNotice(value: unknown): OtaNotice | null {
  if (!isRecord(value) || value.type !== OTA_NOTICE_TYPE) return null;
  const release = parseOtaRelease(value);
  const messageCode = String(value.messageCode);
  // Takes 70 and '70' alike. A missing value becomes 'undefined', which the pattern below refuses,
  // as it does '070'.
  const accountId = String(value.accountId);
  if (!release || !/^ota-[1-9]\d{0,19}$/.test(messageCode) || !/^[1-9]\d*$/.test(accountId)) {
    return null;
  }
  return { ...release, accountId, messageCode };
}

export function parseOtaRelease(value: unknown): OtaRelease | null {
  if (!isRecord(value)) return null;
  const { updateId, runtimeVersion, audience } = value;
  // A date that is no string or can't be read becomes NaN here and null in the last line.
  const publishedAt = typeof value.publishedAt === 'string' ? Date.parse(value.publishedAt) : NaN;
  if (typeof updateId !== 'string' || !UPDATE_ID.test(updateId)) return null;
  if (typeof runtimeVersion !== 'string' || runtimeVersion.length > MAX_VERSION_LENGTH) return null;
  if (audience !== 'internal' && audience !== 'external') return null;
  return Number.isFinite(publishedAt) ? { updateId, runtimeVersion, audience, publishedAt } : null;
}
