/*
 * Checks storing and finishing a wallet against a real database. The cases cover a retry that
 * reuses the stored wallet under a new passcode, the refusal of a duplicate import, and the
 * network selected at the end.
 */
import { Network, WalletType } from '@/config/network';
import { resetDatabase } from '@/wallet/db/testing/resetDatabase';
import { loadWalletCache } from '@/wallet/session/loadWalletCache';
import { useAppStore } from '@/wallet/store/appStore';
import { unlockWithPin } from '@/wallet/vault/unlockWallet';
import type { CreationChoices } from '../creationStore';
import { finishCreation } from './finishCreation';
import { forgetUnfinishedWallet, storeWallet } from './storeWallet';

/**
 * A well-known BIP-39 test phrase with a valid checksum.
 */
const PHRASE =
  'abandon abandon abandon abandon abandon abandon abandon abandon abandon abandon abandon about';

/**
 * The base that the other cases spread and override. Its account count of 4 has no effect on a
 * generated wallet, which ends up with 1 account.
 */
const create: CreationChoices = {
  onboardingSource: 'create',
  walletType: WalletType.PRIVATE_KEY,
  ecosystem: 'evm',
  importMnemonic: '',
  importPrivateKey: '',
  importPrivateKeyNetwork: Network.ETHEREUM,
  importHdAccountCount: 4,
  biometricsApproved: false,
};
const importPhrase: CreationChoices = {
  ...create,
  onboardingSource: 'import',
  walletType: WalletType.HD,
  importMnemonic: PHRASE,
};

beforeEach(async () => {
  // The unfinished wallet lives in a module variable, so without this a test could go on with one
  // from the test before.
  forgetUnfinishedWallet();
  await resetDatabase();
});

test.each([
  ['a new wallet', create, 1],
  ['an import', importPhrase, 4],
])(
  'another try of %s goes on with the stored one, under the last passcode',
  async (_, choices, accounts) => {
    const id = await storeWallet(choices, '111111');
    // The same choices with another passcode must give the same id, since the first wallet was not
    // yet finished.
    expect(await storeWallet(choices, '222222')).toBe(id);
    const loaded = await loadWalletCache();
    expect([loaded.wallets.length, loaded.accounts.length]).toEqual([1, accounts]);
    // Both checks are needed: the new passcode has to open the wallet and the old one has to stop
    // working.
    await expect(unlockWithPin(id, '111111')).rejects.toThrow('WRONG_PIN');
    await expect(unlockWithPin(id, '222222')).resolves.toBeTruthy();
  },
);

test('a finished import is refused the next time', async () => {
  await storeWallet(importPhrase, '111111');
  // Imitates a finished creation; with the wallet still remembered, the second call would reuse it
  // and not be refused.
  forgetUnfinishedWallet();
  await expect(storeWallet(importPhrase, '111111')).rejects.toThrow('WALLET_ALREADY_EXISTS');
});

test.each([
  [create, Network.BSC],
  [{ ...create, ecosystem: 'tron' } as const, Network.TRON],
  [
    {
      ...importPhrase,
      walletType: WalletType.PRIVATE_KEY,
      importPrivateKey: `0x${'11'.repeat(32)}`,
    },
    Network.ETHEREUM,
  ],
])('the new wallet is selected on its network', async (choices, network) => {
  // Storing alone does not select the wallet; the selection checked below is made by
  // finishCreation().
  const id = await storeWallet(choices, '111111');
  await finishCreation(id, '111111', choices);
  expect(useAppStore.getState()).toMatchObject({ selectedWalletId: id, selectedNetwork: network });
});
