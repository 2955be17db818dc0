/*
 * Checks how the submit hook recovers when a creation breaks after the wallet is stored. Each
 * attempt mounts the hook, submits and unmounts, as when the user leaves the screen and returns.
 * Loading the wallets is made to fail on demand, and the wallet count then shows whether a retry
 * reused the stored wallet.
 */
import { act, renderHook } from '@testing-library/react-native';
import { WalletType } from '@/config/network';
import { initI18n } from '@/ui/i18n/i18n';
import { resetDatabase } from '@/wallet/db/testing/resetDatabase';
import { loadWalletCache } from '@/wallet/session/loadWalletCache';
import { useAppStore } from '@/wallet/store/appStore';
import { deleteWallet } from '@/wallet/vault/walletRows';
import { useWalletOnboardingCreationStore } from '../creationStore';
import { forgetUnfinishedWallet } from './storeWallet';
import { useWalletCreationSubmit } from './useWalletCreationSubmit';

/**
 * Jest lifts mock calls above the other code and lets their factories use outer variables whose
 * names begin with 'mock'.
 */
const mockReset = jest.fn();
jest.mock('expo-router', () => ({ useNavigation: () => ({ reset: mockReset }) }));
// Wraps the real loader, so it works as usual until a test makes one call reject.
jest.mock('@/wallet/session/loadWalletCache', () => ({
  loadWalletCache: jest.fn(jest.requireActual('@/wallet/session/loadWalletCache').loadWalletCache),
}));

const PHRASE =
  'abandon abandon abandon abandon abandon abandon abandon abandon abandon abandon abandon about';

beforeAll(() => void initI18n());

const store = useWalletOnboardingCreationStore;

beforeEach(async () => {
  mockReset.mockClear();
  forgetUnfinishedWallet();
  store.getState().reset();
  // A successful submit sets this flag to true, and it decides whether leaving forgets the
  // unfinished wallet; false means that it is kept.
  useAppStore.getState().setIsInitWallet(false);
  await resetDatabase();
});

async function submit(isLoadingBroken = false) {
  // The loader is called after the wallet is stored, so this failure leaves a stored but
  // unfinished wallet behind.
  if (isLoadingBroken) jest.mocked(loadWalletCache).mockRejectedValueOnce(new Error('DB_BUSY'));
  const { result, unmount } = renderHook(() => useWalletCreationSubmit());
  await act(() => result.current.submitWithPin('111111'));
  // Unmounting runs the hook's leave step; the last rendered result can still be read afterwards.
  unmount();
  return result.current.errorMessage;
}

test('after a visit to the key import, a retried creation still makes one wallet', async () => {
  // Leaves a wallet type behind in the store as the key import would; it must not make the retry
  // look like another wallet.
  store.getState().setWalletType(WalletType.PRIVATE_KEY);
  store.getState().setOnboardingSource('create');
  expect(await submit(true)).not.toBe('');
  expect(await submit()).toBe('');
  expect((await loadWalletCache()).wallets).toHaveLength(1);
});

test('beside other wallets, a creation that was left makes a wallet of its own', async () => {
  // With the flag set, leaving after the failure forgets the stored wallet, so the second attempt
  // adds another: 2 in all.
  useAppStore.getState().setIsInitWallet(true);
  store.getState().setOnboardingSource('create');
  await submit(true);
  expect(await submit()).toBe('');
  expect((await loadWalletCache()).wallets).toHaveLength(2);
});

test('an import goes on although its account count was changed in between', async () => {
  store.getState().setOnboardingSource('import');
  store.getState().setImportMnemonic(PHRASE);
  await submit(true);
  // The account count is not part of what identifies the import, so changing it still leads back
  // to the stored wallet and not to a duplicate error.
  store.getState().setImportHdAccountCount(3);
  expect(await submit()).toBe('');
  expect(mockReset).toHaveBeenCalled();
});

test('a wallet deleted before its creation was finished is made anew', async () => {
  store.getState().setOnboardingSource('create');
  await submit(true);
  const [wallet] = (await loadWalletCache()).wallets;
  // The hook still remembers the deleted wallet; the retry has to notice that it is gone and store
  // a new one, which gives 1 and not 0.
  await deleteWallet(wallet?.id ?? '');
  expect(await submit()).toBe('');
  expect((await loadWalletCache()).wallets).toHaveLength(1);
});
