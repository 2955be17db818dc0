/*
 * Keeps the last 20 failure records in memory and in key-value storage. The first access loads the
 * stored list and checks it entry by entry; from then on the module variable leads, and each new
 * record replaces the list and has it written out whole.
 */
import { isRecord } from '@/api/isRecord';
import { keyValue } from '@/platform/key-value/keyValue';
import { ERROR_KINDS, UNKNOWN_FINGERPRINT } from './errorIdentity';
import { isRecoverableErrorCode, type RecoverableFailure } from './recoverableError';

const STORAGE_KEY = 'zanthorel:recoverable-error-diagnostics:v1';
const KEPT_RECORDS = 20;

export interface RecoverableErrorDiagnostic extends RecoverableFailure {
  readonly errorKind: string;
  readonly fingerprint: string;
}

/**
 * Null means not read yet, an empty list means read and found empty, so storage is read once at
 * most.
 */
let records: readonly RecoverableErrorDiagnostic[] | null = null;

/** The last failures on this device, oldest first. */
export function getRecoverableErrorDiagnostics(): readonly RecoverableErrorDiagnostic[] {
  records ??= readStored();
  return records;
}

export function storeDiagnostic(record: RecoverableErrorDiagnostic): void {
  // Going through the getter matters: on a fresh start it brings in the stored records, which the
  // write below would otherwise replace. A 21st record pushes out the oldest.
  records = [...getRecoverableErrorDiagnostics(), record].slice(-KEPT_RECORDS);
  try {
    keyValue.set(STORAGE_KEY, JSON.stringify(records));
  } catch {
    // The record stays in memory, and the next one writes the whole list again.
  }
}

function readStored(): readonly RecoverableErrorDiagnostic[] {
  try {
    return parseDiagnostics(JSON.parse(keyValue.get(STORAGE_KEY) ?? '[]'));
  } catch {
    // Broken JSON or a failing read counts as an empty list.
    return [];
  }
}

export function parseDiagnostics(value: unknown): readonly RecoverableErrorDiagnostic[] {
  if (!Array.isArray(value)) return [];
  // The slice comes last, so that dropped entries do not use up any of the 20 places.
  return value.flatMap((entry) => parseDiagnostic(entry) ?? []).slice(-KEPT_RECORDS);
}

function parseDiagnostic(value: unknown): RecoverableErrorDiagnostic | null {
  if (!isRecord(value)) return null;
  const { code, reference, occurredAt, errorKind, fingerprint } = value;
  if (!isRecoverableErrorCode(code)) return null;
  if (typeof errorKind !== 'string' || !ERROR_KINDS.includes(errorKind)) return null;
  if (!matches(reference, /^ERR-[A-Z0-9]+-[A-Z0-9]+$/)) return null;
  if (!matches(occurredAt, /^\d{4}-\d\d-\d\dT\d\d:\d\d:\d\d\.\d{3}Z$/)) return null;
  // Built field by field, so extra stored fields are not carried along. An unfit fingerprint costs
  // only itself, not the record.
  return {
    code,
    reference,
    occurredAt,
    errorKind,
    fingerprint: matches(fingerprint, /^[0-9a-f]{24}$/) ? fingerprint : UNKNOWN_FINGERPRINT,
  };
}

function matches(value: unknown, pattern: RegExp): value is string {
  return typeof value === 'string' && pattern.test(value);
}
