/*
 * Runs the reveal hook against test versions of the platform: database, secure store, clipboard,
 * clock, app status and device owner. Each test creates one wallet, renders the hook through
 * openReveal, and then asks and types as a person would. What counts is the state the hook
 * returns: whether the key is revealed, which dialog is open and what the hint says.
 */
import { act, renderHook } from '@testing-library/react-native';
import { WalletType } from '@/config/network';
import { setAppStatus } from '@/platform/app-state/appState.node';
import { clipboard } from '@/platform/clipboard/clipboard';
import { advanceClock } from '@/platform/clock/clock.node';
import { resetDeviceOwner, setDeviceOwner } from '@/platform/device-owner/deviceOwner.node';
import { resetSecureStore } from '@/platform/secure-store/secureStore.node';
import { initI18n } from '@/ui/i18n/i18n';
import { hideToast } from '@/ui/toast/toasts';
import { resetDatabase } from '@/wallet/db/testing/resetDatabase';
import { loadWalletCache } from '@/wallet/session/loadWalletCache';
import { recoverLegacySecret } from '@/wallet/sheets/recoverLegacySecret';
import { createWallet } from '@/wallet/vault/createWallet';
import { createWalletV2, type WalletProtection } from '@/wallet/vault/createWalletV2';
import { generateMasterKey } from '@/wallet/vault/keyCipher';
import { validateWalletPassword } from '@/wallet/vault/legacyPassword';
import { cancelSensitiveClipboardClear } from '@/wallet/vault/sensitiveClipboard';
import { decryptWalletSecretV2 } from '@/wallet/vault/unlockWallet';
import { bindBiometrics } from '@/wallet/vault/walletProtection';
import { useSecretReveal } from './useSecretReveal';

/**
 * 32 bytes in hex: the pair 11 repeated 32 times makes 64 digits after the prefix.
 */
const KEY = `0x${'11'.repeat(32)}`;
const PIN: WalletProtection = { type: 'pin', pin: '123456' };

beforeAll(() => void initI18n());
// Wallets, stored entries and the owner's answers would otherwise carry over from one test to the
// next.
beforeEach(async () => {
  resetDeviceOwner();
  resetSecureStore();
  await resetDatabase();
});

// A failed attempt leaves a toast up, which must not reach into the next test.
afterEach(() => hideToast());

/**
 * Renders the hook for the first wallet in the database, so the wallet has to be created before
 * this is called. Without recover, a wallet of the older version would be asked for its password.
 */
async function openReveal(recover?: (walletId: string) => Promise<string>) {
  const { wallets } = await loadWalletCache();
  const [wallet] = wallets;
  const walletId = wallet?.id ?? '';
  const { result } = renderHook(() =>
    useSecretReveal({
      wallet,
      openWithMasterKey: (masterKey) => decryptWalletSecretV2(walletId, masterKey),
      openWithPassword: (password) =>
        validateWalletPassword({ walletId, password, returnSecret: true }),
      recover: recover && (() => recover(walletId)),
    }),
  );
  // The wallet's protection has been read once asking leads anywhere.
  await act(async () => {});
  const request = () => act(() => result.current.requestReveal());
  // Hands back the promise, so a test can let something happen before the check is over.
  const type = (credential: string) => act(() => result.current.credential.confirm(credential));
  return { result, request, type };
}

const keyWallet = { name: 'Key', walletType: WalletType.PRIVATE_KEY, privateKey: KEY } as const;

test('five wrong passcodes lock the wallet; the right one opens it after the wait', async () => {
  await createWalletV2({ ...keyWallet, security: PIN });
  const { result, request, type } = await openReveal();
  await request();
  const hints: string[] = [];
  for (let attempt = 0; attempt < 5; attempt += 1) {
    await type('000000');
    hints.push(result.current.credential.hint);
  }
  // The pattern takes the waiting time where the hint has one, otherwise the first digit. Four
  // wrong passcodes count the remaining tries down from 4 to 1; the fifth brings the wait of one
  // minute.
  expect(hints.map((hint) => /1m 00s|\d/.exec(hint)?.[0])).toEqual(['4', '3', '2', '1', '1m 00s']);

  // Even the right passcode opens nothing while the lock holds.
  await type('123456');
  expect(result.current).toMatchObject({ isRevealed: false, credential: { isBlocked: true } });

  // 60 000 ms is the whole minute from the hint. Asking again refreshes the hint, which is what
  // lifts the block in the dialog.
  advanceClock(60_000);
  await request();
  expect(result.current.credential).toMatchObject({ isBlocked: false, hint: '' });
  await type('123456');
  expect(result.current).toMatchObject({ isRevealed: true, secret: KEY });
});

test('a key that is masked again is forgotten, and no longer copied', async () => {
  await createWalletV2({ ...keyWallet, security: PIN });
  const { result, request, type } = await openReveal();
  await request();
  await type('123456');
  await act(() => result.current.copySecret());
  expect(await clipboard.read()).toBe(KEY);
  // Drops the timed clearing, so that it cannot touch the clipboard later in the test.
  cancelSensitiveClipboardClear();

  // Emptied by hand, so that the last check shows whether the second copy wrote anything.
  await clipboard.write('');
  // Leaving the app masks the key, and the hook forgets it with that.
  act(() => setAppStatus('background'));
  await act(() => result.current.copySecret());
  expect(result.current.secret).toBe('');
  expect(await clipboard.read()).toBe('');
});

test('a passcode that turns out right after the person has left opens nothing', async () => {
  await createWalletV2({ ...keyWallet, security: PIN });
  const { result, request, type } = await openReveal();
  await request();
  // Not awaited yet: the app has to go to the background while the check is still running.
  const check = type('123456');
  act(() => setAppStatus('background'));
  await check;
  // Coming back must not finish the reveal that was interrupted.
  act(() => setAppStatus('active'));
  expect(result.current).toMatchObject({ isRevealed: false, secret: '' });
});

test('a phrase that is not backed up is never opened here', async () => {
  // Biometrics alone would be enough to open this wallet, so only the missing backup can hold it
  // back.
  await createWalletV2({
    name: 'HD',
    walletType: WalletType.HD,
    mnemonicWords: 'test test test test test test test test test test test junk'.split(' '),
    security: { type: 'biometrics' },
  });
  const { result, request } = await openReveal();
  await request();
  expect(result.current).toMatchObject({ isRevealed: false, backup: { isOpen: true } });
});

// Only a refusal keeps the key hidden. A phone without a screen lock has no way to check its
// owner, and there recovery goes on.
test.each([
  ['refused', { answer: 'cancelled' }, false],
  ['passed', { answer: 'authenticated' }, true],
  ['impossible, without a screen lock', { biometrics: false, screenLock: false }, true],
] as const)('recovery without the password, the owner check %s', async (_, owner, isRevealed) => {
  // Creates a wallet of the older version, the only kind for which the hook calls recover.
  await createWallet({ ...keyWallet, password: 'old password' });
  setDeviceOwner(owner);
  const { result, request } = await openReveal(recoverLegacySecret);
  await request();
  expect(result.current).toMatchObject({ isRevealed, secret: isRevealed ? KEY : '' });
});

test('biometrics open the key; once they are refused, the passcode is asked for', async () => {
  const masterKey = generateMasterKey();
  // Passcode and biometrics have to guard the same master key, hence one is made up front and
  // given to both.
  const { id } = await createWalletV2({ ...keyWallet, security: PIN, masterKey });
  await bindBiometrics(id, masterKey);
  const { result, request } = await openReveal();
  // On some phones the prompt covers the app.
  setDeviceOwner({ promptHidesApp: true });
  // The key has to appear all the same: being covered by the prompt does not count as leaving.
  await request();
  expect(result.current).toMatchObject({ isRevealed: true, secret: KEY });

  // The key is on view, so this request only masks it; the next one asks for biometrics again.
  await request();
  setDeviceOwner({ answer: 'cancelled' });
  await request();
  expect(result.current).toMatchObject({ isRevealed: false, credential: { isOpen: true } });
});
