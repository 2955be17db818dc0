import { pbkdf2Sync } from 'node:crypto';
import { setAppStatus } from '@/platform/app-state/appState.node';
import { clipboard } from '@/platform/clipboard/clipboard';
import { keyValue } from '@/platform/key-value/keyValue';
import { resetKeyValue } from '@/platform/key-value/keyValue.node';
import { resetSecureStore, secureItems } from '@/platform/secure-store/secureStore.node';
import type * as appLock from './appLockStore';
import { type AppLockTimeout, shouldRequireUnlockOnResume } from './appLockTimeout';
import { aesDecrypt, aesEncrypt, deriveKeyFromPasswordNative } from './keyCipher';
import {
  formatLockoutRemaining,
  getPinLockoutStatus,
  recordPinFailure,
  recordPinSuccess,
} from './pinLockout';
import { copySensitiveToClipboard } from './sensitiveClipboard';

beforeEach(() => {
  resetKeyValue();
  resetSecureStore();
});

describe('keys and ciphers', () => {
  test('keys stored by earlier versions are made again: the salt is its text', async () => {
    const salt = '00112233445566778899aabbccddeeff';
    for (const iterations of [128, 100_000]) {
      // Node's own PBKDF2 takes the salt string as UTF-8 text, so equal keys prove that the salt
      // is not decoded from hex. The "ä" does the same for the encoding of the password.
      const expected = pbkdf2Sync('pässword', salt, iterations, 32, 'sha256').toString('hex');
      const derived = await deriveKeyFromPasswordNative('pässword', salt, { iterations });
      expect(derived).toEqual({ key: expected, salt, iterations });
    }
    // An empty salt counts as none, so 16 random bytes are drawn and returned as 32 hex digits.
    expect((await deriveKeyFromPasswordNative('p', '')).salt).toMatch(/^[0-9a-f]{32}$/);
  });

  test('a ciphertext opens with its own key and unaltered only', async () => {
    const key = 'ab'.repeat(32);
    const sealed = await aesEncrypt('', key);
    // An empty text leaves only the 16-byte GCM tag, which is 32 hex digits.
    expect(sealed.cipherText).toHaveLength(32);
    expect(await aesDecrypt({ ...sealed, key })).toBe('');
    await expect(aesDecrypt({ ...sealed, key: 'ac'.repeat(32) })).rejects.toThrow();
    await expect(aesDecrypt({ ...sealed, key, nonce: '00'.repeat(12) })).rejects.toThrow();
  });
});

describe('wrong PINs', () => {
  const fail = async (times: number, now: number) => {
    // The calls start together, so the last one reports the full count only if none of them
    // overwrites another's.
    const all = await Promise.all(Array.from({ length: times }, () => recordPinFailure('w', now)));
    return all.at(-1);
  };

  test('lock for longer each time, until a right one', async () => {
    expect(await fail(4, 0)).toEqual({ kind: 'allowed', remainingAttempts: 1 });
    let now = 0;
    expect(await fail(1, now)).toEqual({
      kind: 'locked',
      remainingMs: 60_000,
      lockedUntilMs: 60_000,
    });
    // A failure during the lock-out neither extends it nor counts: 60,000 less the 1,000 ms gone
    // by leaves 59,000.
    expect(await fail(1, 1000)).toMatchObject({ kind: 'locked', remainingMs: 59_000 });
    for (const remainingMs of [300_000, 1_800_000, 1_800_000]) {
      // Far past the longest lock-out, so each round starts with five new attempts while the
      // number of earlier lock-outs is kept and picks the next duration.
      now += 10_000_000;
      expect(await getPinLockoutStatus('w', now)).toEqual({
        kind: 'allowed',
        remainingAttempts: 5,
      });
      expect(await fail(5, now)).toMatchObject({ kind: 'locked', remainingMs });
    }
    await recordPinSuccess('w');
    // The right PIN also reset the number of lock-outs, so the durations start again at one
    // minute.
    expect(await fail(5, now)).toMatchObject({ remainingMs: 60_000 });
  });

  test('lock for half an hour at most when the clock was ahead', async () => {
    const year = 365 * 86_400_000;
    // The lock-out ends at one year plus a minute. Seen from time 0 it is cut to 1,800,000 ms, and
    // the second check passes only because the shortened end was stored.
    await fail(5, year);
    expect(await getPinLockoutStatus('w', 0)).toMatchObject({ remainingMs: 1_800_000 });
    expect(await getPinLockoutStatus('w', 1_800_000)).toMatchObject({ kind: 'allowed' });
  });

  test('an unreadable record counts as none', async () => {
    // The closing brace is missing, so parsing throws. Were the record read in part, fewer than
    // five attempts might be left.
    secureItems.set('pin_lockout_v1_w', { value: '{"failedAttempts":"4"', prompted: false });
    expect(await getPinLockoutStatus('w')).toEqual({ kind: 'allowed', remainingAttempts: 5 });
  });

  test.each([
    [0, '1s'],
    [59_000, '59s'],
    [59_001, '1m 00s'],
    [245_000, '4m 05s'],
  ])('%i ms are shown as %s', (ms, text) => {
    expect(formatLockoutRemaining(ms)).toBe(text);
  });
});

test('a copied secret is wiped unless something else was copied since', async () => {
  jest.useFakeTimers();
  await copySensitiveToClipboard('old secret');
  await jest.advanceTimersByTimeAsync(30_000);
  await copySensitiveToClipboard('secret');
  // The clock now stands at 89,999 ms. The first copy's minute ended at 60,000 and must not have
  // wiped the newer secret, whose own minute ends one millisecond from here.
  await jest.advanceTimersByTimeAsync(59_999);
  expect(await clipboard.read()).toBe('secret');
  await jest.advanceTimersByTimeAsync(1);
  expect(await clipboard.read()).toBe('');

  await copySensitiveToClipboard('secret');
  await clipboard.write('mine');
  await jest.advanceTimersByTimeAsync(60_000);
  expect(await clipboard.read()).toBe('mine');

  // Pasted into another app, which stays in front past the time.
  await copySensitiveToClipboard('secret');
  // Reads give an empty text from here until a second after the return to the front. That must not
  // pass for a clipboard already wiped; the real read at the end shows whether the secret is gone.
  const read = jest.spyOn(clipboard, 'read').mockResolvedValue('');
  setAppStatus('background');
  await jest.advanceTimersByTimeAsync(600_000);
  setAppStatus('active');
  await jest.advanceTimersByTimeAsync(1000);
  read.mockRestore();
  await jest.advanceTimersByTimeAsync(1000);
  expect(await clipboard.read()).toBe('');
  jest.useRealTimers();
});

describe('the app lock', () => {
  /** A new process over the same stored data. */
  function start() {
    let store: typeof appLock.useAppLockStore | undefined;
    jest.isolateModules(() => {
      const fresh = require('@/platform/key-value/keyValue') as { keyValue: typeof keyValue };
      // The isolated registry builds its own keyValue. Copying the shared object's methods onto it
      // lets both work on the same data, and a spy reaches the new process only if it was set
      // before start() runs.
      Object.assign(fresh.keyValue, keyValue);
      store = (require('./appLockStore') as typeof appLock).useAppLockStore;
    });
    if (!store) throw new Error('NO_STORE');
    return store.getState();
  }
  const minutesAgo = (minutes: number) => Date.now() - minutes * 60_000;

  test.each<[AppLockTimeout, number, boolean]>([
    ['off', 100, false],
    ['immediate', 0, true],
    ['5m', 4, false],
    ['5m', 5, true],
    ['5m', -1, true],
  ])('with the time-out %s, %i minutes away need an unlock: %s', (timeout, minutes, expected) => {
    // Read before the next Date.now(), so the row with exactly 5 minutes is at the limit or just
    // over it. The row with -1 puts the leaving time in the future, as after a clock change, and
    // has to lock.
    const leftAt = minutesAgo(minutes);
    expect(shouldRequireUnlockOnResume(timeout, leftAt, Date.now())).toBe(expected);
    const first = start();
    first.setTimeout(timeout);
    first.setLastBackgroundedAtMs(leftAt);
    // The second start has only what the first one stored to decide from.
    expect(start().isLocked).toBe(expected);
  });

  test('ending the app on its lock screen does not open it, unlocking does', () => {
    const first = start();
    first.setTimeout('5m');
    first.setIsLocked(true);
    // No time has passed, so the five-minute limit alone would leave the app open; the lock has to
    // come from what was stored.
    first.setLastBackgroundedAtMs(minutesAgo(0));
    const second = start();
    expect(second).toMatchObject({ hasHydrated: true, isLocked: true, showPrivacyOverlay: false });
    second.setLastBackgroundedAtMs(null);
    second.setIsLocked(false);
    expect(start()).toMatchObject({ timeout: '5m', isLocked: false, lastBackgroundedAtMs: null });
    // This item holds the time-out alone; neither the lock nor the time of leaving may show up in
    // it.
    expect(keyValue.get('app-lock-storage-v3')).toBe('{"state":{"timeout":"5m"},"version":0}');
  });

  test('storage that fails neither opens the lock nor ends the app', () => {
    const first = start();
    first.setTimeout('5m');
    const { get } = keyValue;
    const broken = () => {
      throw new Error('STORAGE_FAILED');
    };
    const set = jest.spyOn(keyValue, 'set').mockImplementation(broken);
    // The test fails here if the storage error gets out of the setter.
    start().setLastBackgroundedAtMs(minutesAgo(0));
    set.mockRestore();
    // Only the background item fails to read. The time-out still loads, and the unknown time away
    // has to count as locked.
    const read = jest
      .spyOn(keyValue, 'get')
      .mockImplementation((key) => (key === 'app-lock-background-v1' ? broken() : get(key)));
    expect(start()).toMatchObject({ timeout: '5m', isLocked: true });
    read.mockRestore();
  });
});
