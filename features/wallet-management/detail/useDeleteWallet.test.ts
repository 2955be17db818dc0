import { act, renderHook } from '@testing-library/react-native';
import { WalletType } from '@/config/network';
import { resetDeviceOwner, setDeviceOwner } from '@/platform/device-owner/deviceOwner.node';
import { goBackOrHome } from '@/ui/navigation/goBackOrHome';
import { resetDatabase } from '@/wallet/db/testing/resetDatabase';
import { loadWalletCache } from '@/wallet/session/loadWalletCache';
import { useAppStore } from '@/wallet/store/appStore';
import { createWallet } from '@/wallet/vault/createWallet';
import { createWalletV2 } from '@/wallet/vault/createWalletV2';
import { generateMasterKey } from '@/wallet/vault/keyCipher';
import { bindBiometrics } from '@/wallet/vault/walletProtection';
import { useDeleteWallet } from './useDeleteWallet';

jest.mock('@/ui/navigation/goBackOrHome');

/**
 * The digit fills the whole key: '1' gives 0x and 64 ones, which is 32 bytes. Different digits
 * therefore make different wallets.
 */
const keyWallet = (digit: string) =>
  ({
    name: digit,
    walletType: WalletType.PRIVATE_KEY,
    privateKey: `0x${digit.repeat(64)}`,
  }) as const;

beforeEach(async () => {
  resetDeviceOwner();
  await resetDatabase();
});

/**
 * Selects the wallet's first account before the hook is rendered, as a deletion changes the
 * selection only if the deleted wallet is the selected one.
 */
async function openSelected(walletId: string) {
  const { wallets, accounts } = await loadWalletCache();
  const own = accounts.find(({ wallet_id }) => wallet_id === walletId);
  if (own) useAppStore.getState().setSelectedAccount(walletId, own.id, own.network);
  const wallet = wallets.find(({ id }) => id === walletId);
  return renderHook(() => useDeleteWallet(wallet)).result;
}

const countWallets = async () => (await loadWalletCache()).wallets.length;

test('a wallet goes only with its passcode, and another one is selected', async () => {
  const masterKey = generateMasterKey();
  const security = { type: 'pin', pin: '123456' } as const;
  const { id: otherId } = await createWalletV2({ ...keyWallet('2'), security });
  const { id } = await createWalletV2({ ...keyWallet('1'), security, masterKey });
  // With biometrics bound, confirming the warning asks the device owner before the PIN.
  await bindBiometrics(id, masterKey);
  const deletion = await openSelected(id);

  // A cancelled biometric prompt must lead on to the PIN, and a wrong PIN must leave that step
  // open.
  setDeviceOwner({ answer: 'cancelled' });
  await act(() => deletion.current.confirmWarning());
  await act(() => deletion.current.confirmCredential('000000'));
  expect(deletion.current.step).toBe('pin');
  expect(await countWallets()).toBe(2);

  await act(() => deletion.current.confirmCredential('123456'));
  expect(await countWallets()).toBe(1);
  expect(useAppStore.getState().selectedWalletId).toBe(otherId);
  expect(goBackOrHome).toHaveBeenCalled();
});

test('an older wallet goes with its password; after the last one, the app has none', async () => {
  const { id } = await createWallet({ ...keyWallet('1'), password: 'old password' });
  useAppStore.getState().setIsInitWallet(true);
  const deletion = await openSelected(id);
  await act(() => deletion.current.confirmWarning());
  expect(deletion.current.step).toBe('legacyPassword');
  await act(() => deletion.current.confirmCredential('wrong password'));
  expect(await countWallets()).toBe(1);

  // The promise is kept without awaiting it, so `cancel` is called while the deletion is still
  // running.
  let deleting: Promise<void> | undefined;
  act(() => {
    deleting = deletion.current.confirmCredential('old password');
    deletion.current.cancel();
  });
  // It can't be called off any more, so it must not look as if it could.
  expect(deletion.current.step).toBe('legacyPassword');
  // Awaited inside `act`, so the state updates that end the deletion are applied before the
  // checks.
  await act(async () => deleting);
  expect(await countWallets()).toBe(0);
  expect(useAppStore.getState()).toMatchObject({
    selectedWalletId: undefined,
    isInitWallet: false,
  });
});
