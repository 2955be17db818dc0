/*
 * Turns a refusal message from the server into a short diagnostic of why a session ended, and
 * carries that diagnostic to and from JSON text. The writer stamps the text with a version and an
 * error code, and the reader accepts a record only when both match. After that each field is
 * checked by itself, so one bad field is dropped and the rest is kept.
 */
import { isRecord } from '../isRecord';
import { parseJson } from '../parseJson';
import { WalletCoreErrorCode } from './errorCode';

const REASONS = [
  'session_revoked',
  'device_disabled',
  'account_disabled',
  'session_unavailable',
  'unknown',
] as const;

export type WalletCoreTerminalReason = (typeof REASONS)[number];

/** Why and when a session came to its end. */
export interface WalletCoreTerminalDiagnostic {
  readonly reason: WalletCoreTerminalReason;
  readonly originalServerRequestId?: string;
  readonly terminalAt?: string;
}

/**
 * Messages must match to the letter, case included; a reworded one falls to 'unknown'. The unknown
 * key type lets a caller look up a value without first checking that it is a string.
 */
const REASON_BY_MESSAGE: ReadonlyMap<unknown, WalletCoreTerminalReason> = new Map([
  ['Wallet app session revoked', 'session_revoked'],
  ['Wallet app device disabled', 'device_disabled'],
  ['Device disabled', 'device_disabled'],
  ['Wallet app account disabled', 'account_disabled'],
  ['Account disabled', 'account_disabled'],
  ['Wallet app session unavailable or revoked before commit', 'session_unavailable'],
  ['Session authority target is unavailable', 'session_unavailable'],
]);

export function walletCoreTerminalReason(message: unknown): WalletCoreTerminalReason {
  return REASON_BY_MESSAGE.get(message) ?? 'unknown';
}

/** A request id that is safe to keep; undefined for anything else. */
export function readRequestId(value: unknown): string | undefined {
  // "request-1" passes; an empty string, one with a space or one of 129 characters gives
  // undefined.
  return typeof value === 'string' && /^[\w-]{1,128}$/.test(value) ? value : undefined;
}

function readTime(value: unknown): string | undefined {
  // The pattern fixes the form that toISOString gives for four-digit years, and Date.parse then
  // refuses what only looks right, such as month 13.
  const isTime =
    typeof value === 'string' &&
    /^\d{4}-\d\d-\d\dT\d\d:\d\d:\d\d\.\d{3}Z$/.test(value) &&
    !Number.isNaN(Date.parse(value));
  return isTime ? value : undefined;
}

/**
 * Raising this makes records already stored read as 'unknown', without their request id and time.
 */
const RECORD_VERSION = 1;

export function writeWalletCoreTerminalDiagnostic(
  diagnostic: WalletCoreTerminalDiagnostic,
): string {
  // JSON.stringify leaves out fields that are undefined, so a missing id or time takes no place in
  // the record.
  return JSON.stringify({
    version: RECORD_VERSION,
    code: WalletCoreErrorCode.AccountDisabled,
    ...diagnostic,
  });
}

/** A record that can't be read still means that the session has ended. */
export function readWalletCoreTerminalDiagnostic(text: string): WalletCoreTerminalDiagnostic {
  const record = parseJson(text);
  if (
    !isRecord(record) ||
    record.version !== RECORD_VERSION ||
    record.code !== WalletCoreErrorCode.AccountDisabled
  ) {
    return { reason: 'unknown' };
  }
  // A reason that isn't in REASONS becomes 'unknown', yet the id and the time are still read.
  return {
    reason: REASONS.find((reason) => reason === record.reason) ?? 'unknown',
    originalServerRequestId: readRequestId(record.originalServerRequestId),
    terminalAt: readTime(record.terminalAt),
  };
}
