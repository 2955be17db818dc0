import { clock } from '@/platform/clock/clock';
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

export function getPinLockoutStatus(
  walletId: string,
  nowMs = clock.now(),
): Promise<PinLockoutStatus> {
  return inTurn(walletId, async () => {
    const record = await readRecord(walletId);
    const locked = describeLockout(record, nowMs);
    if (locked) return locked;
    if (record.lockedUntilMs !== null) {
      await writeRecord(walletId, { ...record, failedAttempts: 0, lockedUntilMs: null });
    }
    const remainingAttempts = Math.max(PIN_MAX_FAILED_ATTEMPTS - record.failedAttempts, 1);
    return { kind: 'allowed', remainingAttempts };
  });
}

/** Counts one wrong PIN; a running lock-out stays as it is. */
export function recordPinFailure(walletId: string, nowMs = clock.now()): Promise<PinLockoutStatus> {
  return inTurn(walletId, async () => {
    const record = await readRecord(walletId);
    const locked = describeLockout(record, nowMs);
    if (locked) return locked;

    const failedAttempts = record.failedAttempts + 1;
    if (failedAttempts < PIN_MAX_FAILED_ATTEMPTS) {
      await writeRecord(walletId, { ...record, failedAttempts, lockedUntilMs: null });
      return { kind: 'allowed', remainingAttempts: PIN_MAX_FAILED_ATTEMPTS - failedAttempts };
    }
    const remainingMs = lockoutDuration(record.lockoutCount);
    const lockedUntilMs = nowMs + remainingMs;
    const lockoutCount = record.lockoutCount + 1;
    await writeRecord(walletId, { failedAttempts: 0, lockoutCount, lockedUntilMs });
    return { kind: 'locked', remainingMs, lockedUntilMs };
  });
}

export function recordPinSuccess(walletId: string): Promise<void> {
  return inTurn(walletId, () => writeRecord(walletId, EMPTY_RECORD));
}

/** "45s", from a minute "4m 05s". */
export function formatLockoutRemaining(remainingMs: number): string {
  const seconds = Math.max(Math.ceil(remainingMs / 1000), 1);
  if (seconds < 60) return `${seconds}s`;
  return `${Math.floor(seconds / 60)}m ${String(seconds % 60).padStart(2, '0')}s`;
}

function describeLockout({ lockedUntilMs }: LockoutRecord, nowMs: number) {
  if (lockedUntilMs === null || lockedUntilMs <= nowMs) return null;
  return { kind: 'locked', remainingMs: lockedUntilMs - nowMs, lockedUntilMs } as const;
}

function lockoutDuration(earlierLockouts: number): number {
  const [first, second, later] = PIN_LOCKOUT_DURATIONS_MS;
  return [first, second][earlierLockouts] ?? later;
}

const itemOf = (walletId: string) => `pin_lockout_v1_${walletId}`;

async function readRecord(walletId: string): Promise<LockoutRecord> {
  try {
    const stored: unknown = JSON.parse((await secureStore.get(itemOf(walletId))) ?? 'null');
    const record = typeof stored === 'object' && stored !== null ? stored : {};
    const count = (name: string) => {
      const value: unknown = Reflect.get(record, name);
      return Number.isSafeInteger(value) ? Number(value) : null;
    };
    return {
      failedAttempts: count('failedAttempts') ?? 0,
      lockoutCount: count('lockoutCount') ?? 0,
      lockedUntilMs: count('lockedUntilMs'),
    };
  } catch {
    return EMPTY_RECORD;
  }
}

function writeRecord(walletId: string, record: LockoutRecord): Promise<void> {
  return secureStore.set(itemOf(walletId), JSON.stringify(record));
}

const lastWork = new Map<string, Promise<unknown>>();

/** Two attempts that overlap must both be counted. */
function inTurn<T>(walletId: string, work: () => Promise<T>): Promise<T> {
  const next = (lastWork.get(walletId) ?? Promise.resolve()).then(work);
  lastWork.set(
    walletId,
    next.catch(() => undefined),
  );
  return next;
}
