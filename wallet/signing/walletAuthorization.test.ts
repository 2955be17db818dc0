/*
 * Runs the authorization on a wallet that is really stored, partly by itself and partly through
 * the hook, where the selection comes from the wallet session. No sheet is rendered: the tests
 * play its part by waiting until a credential is asked for and then calling submitCredential.
 */
import { act, renderHook } from '@testing-library/react-native';
import { Network, WalletType } from '@/config/network';
import { setAppStatus } from '@/platform/app-state/appState.node';
import { resetDeviceOwner, setDeviceOwner } from '@/platform/device-owner/deviceOwner.node';
import { resetSecureStore } from '@/platform/secure-store/secureStore.node';
import { db } from '@/wallet/db/database';
import { walletAccounts, wallets } from '@/wallet/db/schema';
import { resetDatabase } from '@/wallet/db/testing/resetDatabase';
import { loadWalletCache } from '@/wallet/session/loadWalletCache';
import { getWalletSessionActions } from '@/wallet/session/walletSession';
import { createWalletV2, type WalletProtection } from '@/wallet/vault/createWalletV2';
import { unlockWithBiometrics } from '@/wallet/vault/unlockWallet';
import { bindPin } from '@/wallet/vault/walletProtection';
import type { AuthorizationInput } from './authorizationScope';
import { useWalletAuthorization } from './useWalletAuthorization';
import { createWalletAuthorization } from './walletAuthorization';

/**
 * Takes the first wallet and account it finds, so the database must be empty before.
 */
async function createInput(security: WalletProtection): Promise<AuthorizationInput> {
  await createWalletV2({
    name: 'K',
    walletType: WalletType.PRIVATE_KEY,
    privateKey: '0xac0974bec39a17e36ba4a6b4d238ff944bacb478cbed5efcae784d7bf4f2ff80',
    security,
  });
  const [selectedWallet] = await db.select().from(wallets);
  const [selectedAccount] = await db.select().from(walletAccounts);
  return {
    selection: { selectedWallet, selectedAccount },
    userId: 'u',
    requireCurrent: () => undefined,
  };
}

const BY_PIN: WalletProtection = { type: 'pin', pin: '1' };
/**
 * An operation that refuses whatever it is given; what it throws counts as a wrong entry, not as a
 * failure.
 */
const wrongPin = async () => {
  throw new Error('WRONG_PIN');
};
/**
 * Time for authenticate to read the wallet's security and ask for a credential. An entry submitted
 * earlier would be dropped, as no request is there to take it.
 */
const settle = () => new Promise((resolve) => setTimeout(resolve, 20));

beforeEach(async () => {
  setAppStatus('active');
  resetSecureStore();
  await resetDatabase();
});

test('a PIN is asked for until it is right, by one authentication at a time', async () => {
  const authorization = createWalletAuthorization(await createInput(BY_PIN));
  // Not awaited yet: it settles only with the right PIN further down.
  const result = authorization.authenticate(async (authentication) => {
    if (authentication.kind !== 'pin' || authentication.credential !== '1') return wrongPin();
    return 'signed';
  });
  // The second call must be turned away without touching the state of the first, which is looked
  // at next.
  await expect(authorization.authenticate(wrongPin)).rejects.toThrow('SOCIAL_WALLET_CANNOT_SIGN');
  await settle();
  expect(authorization.state.getState()).toMatchObject({
    busy: true,
    credentialOpen: true,
    credentialKind: 'pin',
  });
  // Resolves for a wrong PIN, too; only the state tells that it was refused.
  await authorization.submitCredential('2');
  expect(authorization.state.getState()).toMatchObject({
    credentialOpen: true,
    credentialError: 'ticketFunds.invalid',
    credentialSubmitting: false,
  });
  await authorization.submitCredential('1');
  expect(await result).toBe('signed');
  expect(authorization.state.getState()).toMatchObject({ busy: false, credentialOpen: false });
});

test('wrong entries are limited where the feature says so', async () => {
  // With 2 attempts, the first wrong entry leaves the sheet open and the second ends the
  // authentication.
  const input = { ...(await createInput(BY_PIN)), maxCredentialAttempts: 2 };
  const authorization = createWalletAuthorization(input);
  // The expectation is attached before the entries, so the rejection finds a handler when it
  // comes.
  const result = expect(authorization.authenticate(wrongPin)).rejects.toThrow(
    'WALLET_AUTHORIZATION_ATTEMPTS_EXHAUSTED',
  );
  await settle();
  await authorization.submitCredential('2');
  await authorization.submitCredential('3');
  await result;
});

test('refused biometrics lead to the PIN, or to nothing where there is none', async () => {
  const input = await createInput({ type: 'biometrics' });
  const authorization = createWalletAuthorization(input);
  // Returns the kind it was given, so the result shows which way led to the end.
  const run = jest.fn(async ({ kind }: { kind: string }) => {
    if (kind === 'biometrics') throw new Error('WALLET_OWNERSHIP_AUTH_CANCELLED');
    return kind;
  });
  // Without a PIN to fall back on, the refusal itself reaches the caller.
  await expect(authorization.authenticate(run)).rejects.toThrow('WALLET_OWNERSHIP_AUTH_CANCELLED');

  const walletId = input.selection.selectedWallet?.id ?? '';
  // The same authorization notices the new PIN because each authenticate reads the wallet's
  // security again.
  await bindPin(walletId, (await unlockWithBiometrics(walletId)) ?? '', '1');
  const result = authorization.authenticate(run);
  await settle();
  await authorization.submitCredential('1');
  expect(await result).toBe('pin');
});

test('a fingerprint prompt that hides the app for a moment ends nothing', async () => {
  // The hook adds the session's selection itself, so only the other options are handed to it.
  const { selection, ...options } = await createInput({ type: 'biometrics' });
  const account = selection.selectedAccount;
  if (!account) throw new Error('NO_ACCOUNT');
  await loadWalletCache();
  getWalletSessionActions().setSelectedAccount(account.wallet_id, account.id, Network.ETHEREUM);
  const { result } = renderHook(useWalletAuthorization, { initialProps: options });
  // If the hook saw the hidden app as no longer active, it would cancel and the key would never
  // resolve.
  setDeviceOwner({ promptHidesApp: true });
  await act(async () => {
    const key = result.current.authenticate(() => unlockWithBiometrics(account.wallet_id));
    await expect(key).resolves.toEqual(expect.any(String));
  });
  // Not part of beforeEach here, so the setting would carry over to the next tests.
  resetDeviceOwner();
});

test('a screen that changes its scope or leaves the front ends what is running', async () => {
  const { selection, ...options } = await createInput(BY_PIN);
  const account = selection.selectedAccount;
  if (!account) throw new Error('NO_ACCOUNT');
  const select = () =>
    getWalletSessionActions().setSelectedAccount(account.wallet_id, account.id, Network.ETHEREUM);
  await loadWalletCache();
  select();
  const { result, rerender, unmount } = renderHook(useWalletAuthorization, {
    initialProps: options,
  });
  expect(result.current.address).toBe(account.address.toLowerCase());
  // Unmounting comes last because the other endings need the mounted hook. A background status and
  // a cleared selection are undone at the start of each round.
  const endings = [
    () => setAppStatus('background'),
    () => rerender({ ...options, userId: 'other' }),
    () => getWalletSessionActions().clearSelectedWallet(),
    () => unmount(),
  ];
  for (const end of endings) {
    setAppStatus('active');
    act(select);
    const scope = result.current.scopeForCurrent();
    let running: Promise<void> | undefined;
    await act(async () => {
      // Handled from the start, since the rejection already comes while the ending runs.
      running = expect(result.current.authenticate(wrongPin)).rejects.toThrow(
        'SOCIAL_WALLET_AUTH_CANCELLED',
      );
      await settle();
    });
    // Still valid right before the ending, so the throw below is due to the ending alone.
    scope.requireCurrent();
    act(end);
    await running;
    expect(scope.requireCurrent).toThrow('SOCIAL_WALLET_SCOPE_CHANGED');
  }
});

// Each row spoils one field of the selection in memory; the stored wallet could still sign. If one
// got through, the sheet would wait for a PIN that nobody enters, and the test would time out.
test.each([
  ['a watched wallet', { wallet_type: WalletType.WATCH }, {}],
  ['an account without a key', {}, { encrypted_private_key: null }],
  ['an account of another chain', {}, { network: Network.TRON }],
])('%s cannot sign', async (_name, wallet, account) => {
  const input = await createInput(BY_PIN);
  const { selectedWallet, selectedAccount } = input.selection;
  if (!selectedWallet || !selectedAccount) throw new Error('NO_WALLET');
  const selection = {
    selectedWallet: { ...selectedWallet, ...wallet },
    selectedAccount: { ...selectedAccount, ...account },
  };
  await expect(
    createWalletAuthorization({ ...input, selection }).authenticate(wrongPin),
  ).rejects.toThrow('SOCIAL_WALLET_CANNOT_SIGN');
});
