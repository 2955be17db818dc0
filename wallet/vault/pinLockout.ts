/*
 * Counts wrong PINs for each wallet and locks it for a time after five of them. The record lies in
 * the secure store, and each public operation on it reads, decides and writes within one turn of a
 * queue. Callers ask for the status before they try a PIN and then report a failure or a success.
 * Time runs by the phone's clock, so a stored end that lies too far ahead is shortened on reading.
 */
import { isRecord } from '@/api/isRecord';
import { clock } from '@/platform/clock/clock';
import { createQueue } from '@/platform/queue/createQueue';
import { secureStore } from '@/platform/secure-store/secureStore';

export const PIN_MAX_FAILED_ATTEMPTS = 5;
/** The first, the second, and every later lock-out. */
export const PIN_LOCKOUT_DURATIONS_MS = [60_000, 300_000, 1_800_000] as const;

export type PinLockoutStatus =
  | { kind: 'locked'; remainingMs: number; lockedUntilMs: number }
  | { kind: 'allowed'; remainingAttempts: number };

interface LockoutRecord {
  failedAttempts: number;
  /** Since the last right PIN; it chooses the next duration. */
  lockoutCount: number;
  lockedUntilMs: number | null;
}

const EMPTY_RECORD: LockoutRecord = { failedAttempts: 0, lockoutCount: 0, lockedUntilMs: null };

/** Two attempts that overlap must both be counted. */
const inTurn = createQueue();

export function getPinLockoutStatus(
  walletId: string,
  nowMs = clock.phoneNow(),
): Promise<PinLockoutStatus> {
  return inTurn(async () => {
    const record = await readRecord(walletId, nowMs);
    const locked = describeLockout(record, nowMs);
    if (locked) return locked;
    // The lock-out is over. Attempts start anew but lockoutCount stays, so after a first lock-out
    // of 60,000 ms five more failures bring 300,000.
    if (record.lockedUntilMs !== null) {
      await writeRecord(walletId, { ...record, failedAttempts: 0, lockedUntilMs: null });
    }
    // While no lock-out runs there is at least one attempt, even if the stored count is 5 or more.
    const remainingAttempts = Math.max(PIN_MAX_FAILED_ATTEMPTS - record.failedAttempts, 1);
    return { kind: 'allowed', remainingAttempts };
  });
}

/** Counts one wrong PIN; a running lock-out stays as it is. */
export function recordPinFailure(
  walletId: string,
  nowMs = clock.phoneNow(),
): Promise<PinLockoutStatus> {
  return inTurn(async () => {
    const record = await readRecord(walletId, nowMs);
    const locked = describeLockout(record, nowMs);
    if (locked) return locked;

    // Failures 1 to 4 leave 4 to 1 attempts; the fifth starts the lock-out below.
    const failedAttempts = record.failedAttempts + 1;
    if (failedAttempts < PIN_MAX_FAILED_ATTEMPTS) {
      await writeRecord(walletId, { ...record, failedAttempts, lockedUntilMs: null });
      return { kind: 'allowed', remainingAttempts: PIN_MAX_FAILED_ATTEMPTS - failedAttempts };
    }
    // The duration is chosen by the lock-outs before this one, so it must be read before the count
    // goes up.
    const remainingMs = lockoutDuration(record.lockoutCount);
    const lockedUntilMs = nowMs + remainingMs;
    const lockoutCount = record.lockoutCount + 1;
    await writeRecord(walletId, { failedAttempts: 0, lockoutCount, lockedUntilMs });
    return { kind: 'locked', remainingMs, lockedUntilMs };
  });
}

export function recordPinSuccess(walletId: string): Promise<void> {
  // Clears lockoutCount as well, so the next lock-out is a short one again.
  return inTurn(() => writeRecord(walletId, EMPTY_RECORD));
}

/** "45s", from a minute "4m 05s". */
export function formatLockoutRemaining(remainingMs: number): string {
  // Rounded up, so the display never promises too little: 59,001 ms become 60 seconds, shown as
  // "1m 00s". Zero is shown as "1s".
  const seconds = Math.max(Math.ceil(remainingMs / 1000), 1);
  if (seconds < 60) return `${seconds}s`;
  return `${Math.floor(seconds / 60)}m ${String(seconds % 60).padStart(2, '0')}s`;
}

function describeLockout({ lockedUntilMs }: LockoutRecord, nowMs: number) {
  // The end itself is already free: at exactly lockedUntilMs the lock-out no longer holds.
  if (lockedUntilMs === null || lockedUntilMs <= nowMs) return null;
  return { kind: 'locked', remainingMs: lockedUntilMs - nowMs, lockedUntilMs } as const;
}

function lockoutDuration(earlierLockouts: number): number {
  const [first, second, later] = PIN_LOCKOUT_DURATIONS_MS;
  // 0 gives 60,000 and 1 gives 300,000; from 2 on the lookup finds nothing and the last duration
  // applies.
  return [first, second][earlierLockouts] ?? later;
}

const itemOf = (walletId: string) => `pin_lockout_v1_${walletId}`;

async function readRecord(walletId: string, nowMs: number): Promise<LockoutRecord> {
  const record = await readStoredRecord(walletId);
  // No real lock-out can end later than the longest duration from now. With the time at 0, an end
  // one year away is cut to 1,800,000.
  const latestEnd = nowMs + Math.max(...PIN_LOCKOUT_DURATIONS_MS);
  if (record.lockedUntilMs === null || record.lockedUntilMs <= latestEnd) return record;
  // It began under a clock that was ahead, and would last until that time comes.
  const shortened = { ...record, lockedUntilMs: latestEnd };
  // Stored at once; otherwise each later read would cut it anew from its own present, and the end
  // would keep moving away.
  await writeRecord(walletId, shortened);
  return shortened;
}

async function readStoredRecord(walletId: string): Promise<LockoutRecord> {
  try {
    const record: unknown = JSON.parse((await secureStore.get(itemOf(walletId))) ?? 'null');
    if (!isRecord(record)) return EMPTY_RECORD;
    // Each field is checked by itself, so one bad value does not discard the others.
    return {
      failedAttempts: wholeNumber(record.failedAttempts) ?? 0,
      lockoutCount: wholeNumber(record.lockoutCount) ?? 0,
      lockedUntilMs: wholeNumber(record.lockedUntilMs),
    };
  } catch {
    return EMPTY_RECORD;
  }
}

function writeRecord(walletId: string, record: LockoutRecord): Promise<void> {
  return secureStore.setWhileRunning(itemOf(walletId), JSON.stringify(record));
}

function wholeNumber(value: unknown): number | null {
  // Numbers in text form, such as "4", and fractions give null and are not converted.
  return Number.isSafeInteger(value) ? Number(value) : null;
}
