/*
 * Drives the passcode hook through whole flows, with the device owner, the secure store and the
 * clock under the tests' control. Each test creates a wallet, types its way through the steps and
 * checks the hook's state; most then try which passcode really opens the wallet. Navigation is
 * mocked, so leaving the page shows up as a call to goBackOrHome.
 */
import { act, renderHook, waitFor } from '@testing-library/react-native';
import { WalletType } from '@/config/network';
import { advanceClock } from '@/platform/clock/clock.node';
import { resetDeviceOwner, setDeviceOwner } from '@/platform/device-owner/deviceOwner.node';
import { resetSecureStore } from '@/platform/secure-store/secureStore.node';
import { initI18n } from '@/ui/i18n/i18n';
import { goBackOrHome } from '@/ui/navigation/goBackOrHome';
import { resetDatabase } from '@/wallet/db/testing/resetDatabase';
import { createWalletV2, type WalletProtection } from '@/wallet/vault/createWalletV2';
import { decryptWalletSecretV2, unlockWithPin } from '@/wallet/vault/unlockWallet';
import type { PasscodeMode } from './passcodeSteps';
import { useChangePasscode } from './useChangePasscode';

jest.mock('@/ui/navigation/goBackOrHome');

/**
 * A made-up private key: 11 repeated 32 times gives 64 hex digits, or 32 bytes.
 */
const KEY = `0x${'11'.repeat(32)}`;

beforeAll(() => void initI18n());
beforeEach(async () => {
  jest.mocked(goBackOrHome).mockClear();
  resetDeviceOwner();
  resetSecureStore();
  await resetDatabase();
});

/**
 * Creates a private-key wallet with the given protection and mounts the hook for it. openWith is
 * the check from outside the hook: it unlocks with a passcode and returns the decrypted key.
 */
async function openFlow(mode: PasscodeMode, security: WalletProtection) {
  const { id } = await createWalletV2({
    name: 'Key',
    walletType: WalletType.PRIVATE_KEY,
    privateKey: KEY,
    security,
  });
  const { result: flow } = renderHook(() => useChangePasscode(id, mode));
  // The hook's goOn does not return the promise of the submit, so the helper waits for
  // isSubmitting to fall back to false before a test looks at the outcome.
  const goOn = async () => {
    act(() => flow.current.goOn());
    await waitFor(() => expect(flow.current.isSubmitting).toBe(false));
  };
  const enter = (text: string) => {
    act(() => flow.current.type(text));
    return goOn();
  };
  const openWith = async (pin: string) => decryptWalletSecretV2(id, await unlockWithPin(id, pin));
  return { flow, enter, goOn, openWith };
}

test('a wrong current passcode is asked for again; the new one is kept and then opens the wallet', async () => {
  const { flow, enter, goOn, openWith } = await openFlow('change', { type: 'pin', pin: '123456' });
  // Five characters are too few, so the step stays. The next enter replaces this text rather than
  // adding to it.
  await enter('12345');
  expect(flow.current.step).toBe('current');
  await enter('654321');
  await enter('abcdef');
  // One letter off the new passcode, so confirm can't be left and nothing is submitted.
  await enter('abcdeg');
  expect(flow.current.step).toBe('confirm');
  await enter('abcdef');
  expect(flow.current).toMatchObject({
    errorKey: 'common.invalidPassword',
    step: 'current',
    entries: { current: '', new: 'abcdef', confirm: 'abcdef' },
  });
  // A refused change must leave the old passcode working.
  expect(await openWith('123456')).toBe(KEY);

  // The new passcode and its confirmation were kept, so only the current one is typed again; the
  // two bare goOn calls then move to confirm and submit.
  await enter('123456');
  await goOn();
  await goOn();
  expect(flow.current.successKey).toBe('wallet.changePasscodeSuccess');
  expect(await openWith('abcdef')).toBe(KEY);
  await expect(openWith('123456')).rejects.toThrow('WRONG_PIN');
  act(() => flow.current.closeSuccess());
  expect(goBackOrHome).toHaveBeenCalledTimes(1);
});

test('five wrong passcodes lock the wallet here, too', async () => {
  const { flow, enter, openWith } = await openFlow('change', { type: 'pin', pin: '123456' });
  await enter('000000');
  await enter('abcdef');
  await enter('abcdef');
  // Four more rounds make five wrong attempts. The current passcode is tried only on submit, so
  // each round has to pass through all three steps.
  for (let attempt = 1; attempt < 5; attempt += 1) {
    await enter('000000');
    await enter('abcdef');
    await enter('abcdef');
  }
  expect(flow.current.pinHint).toContain('1m 00s');

  // The right passcode doesn't help during the lock: the submit is turned down and the flow stays
  // on confirm.
  await enter('123456');
  await enter('abcdef');
  await enter('abcdef');
  expect(flow.current).toMatchObject({ step: 'confirm', successKey: undefined });
  expect(await openWith('123456')).toBe(KEY);
  // Passes the one-minute lock. The earlier entries are still there, so confirming once more is
  // enough.
  advanceClock(60_000);
  await enter('abcdef');
  expect(flow.current.successKey).toBe('wallet.changePasscodeSuccess');
});

test('a first passcode needs the owner of the device', async () => {
  const { flow, enter, goOn, openWith } = await openFlow('set', { type: 'biometrics' });
  setDeviceOwner({ answer: 'cancelled' });
  await enter('abcdef');
  await enter('abcdef');
  // Cancelling keeps the step and both entries, which is why the retry below needs only goOn.
  expect(flow.current).toMatchObject({ step: 'confirm', successKey: undefined });

  setDeviceOwner({ answer: 'authenticated' });
  await goOn();
  expect(flow.current.successKey).toBe('wallet.setPasscodeSuccess');
  expect(await openWith('abcdef')).toBe(KEY);
});

test('going back empties the step that is left, and leaves the page from the first one', async () => {
  const { flow, enter } = await openFlow('change', { type: 'pin', pin: '123456' });
  await enter('123456');
  await enter('abcdef');
  act(() => flow.current.type('abc'));
  act(() => flow.current.goBack());
  // The abc typed on confirm is gone, while the entries of the steps before it stay.
  expect(flow.current.entries).toEqual({ current: '123456', new: 'abcdef', confirm: '' });
  act(() => flow.current.goBack());
  expect(flow.current.entries).toEqual({ current: '123456', new: '', confirm: '' });
  expect(goBackOrHome).not.toHaveBeenCalled();
  act(() => flow.current.goBack());
  expect(goBackOrHome).toHaveBeenCalledTimes(1);
});
