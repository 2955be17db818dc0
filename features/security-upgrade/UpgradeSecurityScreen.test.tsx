/*
 * Runs the upgrade page inside a small route table, against wallets created in the test database,
 * and checks where each way through it ends. Wallets, and any failure to simulate, are set up
 * before `open`, because the page reads the wallet's status when it appears. From then on the
 * tests act through visible labels and read the router's path to tell whether the page was left.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { router } from 'expo-router';
import { Text } from 'react-native';
import { WalletType } from '@/config/network';
import { resetDeviceOwner, setDeviceOwner } from '@/platform/device-owner/deviceOwner.node';
import { secureStore } from '@/platform/secure-store/secureStore';
import { resetSecureStore } from '@/platform/secure-store/secureStore.node';
import { initI18n } from '@/ui/i18n/i18n';
import { t } from '@/ui/i18n/t';
import { renderRoutes } from '@/ui/testing/renderRoutes';
import { resetDatabase } from '@/wallet/db/testing/resetDatabase';
import { useAppStore } from '@/wallet/store/appStore';
import { createWallet } from '@/wallet/vault/createWallet';
import { migrateWalletToV2 } from '@/wallet/vault/migrateWalletToV2';
import * as securityUpgrade from '@/wallet/vault/securityUpgrade';
import { UpgradeSecurityScreen } from './UpgradeSecurityScreen';

const PIN = '123456';
const PASSWORD = 'old password';

/**
 * The digit fills all 64 hex places, so 1 gives 0x11…11. Pass a different digit from 1 to 9 for
 * each wallet: 10 would make a key of 128 places.
 */
const createOldWallet = async (digit: number) => {
  const privateKey = `0x${String(digit).repeat(64)}`;
  const walletType = WalletType.PRIVATE_KEY;
  return (await createWallet({ name: 'W', walletType, privateKey, password: PASSWORD })).id;
};
const upgrade = (walletId: string) =>
  migrateWalletToV2({ walletId, legacyPassword: PASSWORD, security: { type: 'pin', pin: PIN } });

// The key vault takes its time on a busy machine.
const PATIENCE = { timeout: 10_000 };

/**
 * Waits for the button to be there and enabled, so a press can't get lost while the page still
 * loads or a wallet is being written.
 */
async function press(name: string) {
  fireEvent.press(await screen.findByRole('button', { name, disabled: false }, PATIENCE));
}
async function type(label: string, text: string) {
  fireEvent.changeText(await screen.findByLabelText(label, {}, PATIENCE), text);
}

function open(selectedWalletId: string) {
  useAppStore.setState({ selectedWalletId });
  const app = renderRoutes(
    {
      'upgrade-security': UpgradeSecurityScreen,
      home: () => <Text>Home</Text>,
      'config/wallet-private-key': () => <Text>Secret</Text>,
    },
    '/upgrade-security?forced=1',
  );
  // The router's test kit stops the clock, and the key vault needs it.
  jest.useRealTimers();
  return app;
}

beforeAll(initI18n);
beforeEach(async () => {
  resetSecureStore();
  resetDeviceOwner();
  // With no kinds of biometrics on the device, the tests go from the passcode straight to the
  // wallet list.
  setDeviceOwner({ kinds: null });
  await resetDatabase();
});

test('the run goes on after the selected wallet is done and another one was looked up', async () => {
  const selected = await createOldWallet(1);
  const other = await createOldWallet(2);
  const app = open(selected);
  await type(t('wallet.setupAppPasscodeLabel'), PIN);
  await type(t('wallet.setupConfirmAppPasscodeLabel'), PIN);
  await press(t('common.next'));
  await type(t('wallet.upgradeWizardWalletPasswordPlaceholder'), PASSWORD);
  await press(t('wallet.upgradeWizardUpgradeAction'));
  // Turns down the offer to try the same password on the second wallet, which leaves that one to
  // be recovered and skipped below.
  await press(t('common.cancel'));

  await press(t('wallet.upgradeWizardForgotRecover'));
  expect(app.getPathnameWithParams()).toBe(
    `/config/wallet-private-key?walletId=${other}&recovery=1`,
  );
  // By now the selected wallet is upgraded, so a page that went by its status alone would show
  // that there is nothing to do. The skip button can be found only if the wizard is still there.
  act(() => router.back());
  await press(t('wallet.upgradeWizardSkipAction'));
  await press(t('wallet.upgradeWizardFinishAction'));
  expect(app.getPathname()).toBe('/home');
});

test.each([
  ['a wallet that needs no upgrade', async (id: string) => void (await upgrade(id))],
  [
    'wallets that can’t be listed',
    async () => {
      const failure = new Error('DATABASE_CLOSED');
      // Only the first listing fails. The wallet itself is still an old one, so the wizard does
      // start and then finds itself with an empty list.
      jest.spyOn(securityUpgrade, 'listPendingMigrationWallets').mockRejectedValueOnce(failure);
    },
  ],
])('the forced page has a way out for %s', async (_, prepare) => {
  const walletId = await createOldWallet(1);
  await prepare(walletId);
  const app = open(walletId);
  await press(t('wallet.upgradeWizardFinishAction'));
  expect(app.getPathname()).toBe('/home');
});

test('an interrupted upgrade is finished with the new passcode', async () => {
  const walletId = await createOldWallet(1);
  // The failing removal stops the upgrade at its last part: the new key is in place, the old ones
  // are not yet deleted. That is the state that the cleanup page is for.
  jest.spyOn(secureStore, 'remove').mockRejectedValueOnce(new Error('KEYSTORE_BUSY'));
  await expect(upgrade(walletId)).rejects.toThrow('DELETE_LEGACY');
  const app = open(walletId);

  // The wrong passcode comes first, to show that its error can be closed and the cleanup started
  // again. In the second round the same confirm label closes the success message, which leaves the
  // page.
  for (const pin of ['654321', PIN]) {
    await press(t('wallet.upgradeSecurityCleanupAction'));
    await type(t('wallet.setupAppPasscodeLabel'), pin);
    await press(t('common.confirm'));
    const outcome = pin === PIN ? 'wallet.upgradeSecurityCleanupSuccess' : 'common.invalidPassword';
    await screen.findByText(t(outcome), {}, PATIENCE);
    await press(t('common.confirm'));
  }
  await waitFor(() => expect(app.getPathname()).toBe('/home'));
  expect(await securityUpgrade.detectWalletSecurityVersion(walletId)).toBe('v2');
});
