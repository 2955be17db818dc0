import { act, fireEvent, screen } from '@testing-library/react-native';
import { router } from 'expo-router';
import { Text } from 'react-native';
import { Network, WalletType } from '@/config/network';
import { resetDeviceOwner } from '@/platform/device-owner/deviceOwner.node';
import { initI18n } from '@/ui/i18n/i18n';
import { t } from '@/ui/i18n/t';
import { renderRoutes } from '@/ui/testing/renderRoutes';
import { resetDatabase } from '@/wallet/db/testing/resetDatabase';
import { loadWalletCache } from '@/wallet/session/loadWalletCache';
import { useAppStore } from '@/wallet/store/appStore';
import { useAppLockStore } from '@/wallet/vault/appLockStore';
import { createWalletV2 } from '@/wallet/vault/createWalletV2';
import { SecuritySettingsScreen } from './SecuritySettingsScreen';

beforeAll(initI18n);
// Device owner and database are reset before each test, so a wallet made in one test does not
// reach the next through the database.
beforeEach(async () => {
  resetDeviceOwner();
  await resetDatabase();
});

/**
 * Returns a component that shows just its name, enough for a route to exist and render.
 */
const page = (name: string) => () => <Text>{name}</Text>;
function open() {
  const routes = {
    security: SecuritySettingsScreen,
    'config/change-password': page('Passcode'),
    'config/wallet-private-key': page('Key'),
  };
  const app = renderRoutes(routes, '/security');
  // The router's test kit stops the clock, and the key vault needs it.
  jest.useRealTimers();
  return app;
}
/**
 * Waits up to ten seconds for the row, since wallet data loads asynchronously. The async act lets
 * the updates that follow the press settle before the caller looks at the result.
 */
const press = async (text: string) => {
  const row = await screen.findByText(text, {}, { timeout: 10_000 });
  await act(async () => fireEvent.press(row));
};

test('a wallet that only the device opens is told to get a passcode', async () => {
  // The key is 0x followed by 64 hex digits, that is 32 bytes.
  const wallet = await createWalletV2({
    name: 'Savings',
    walletType: WalletType.PRIVATE_KEY,
    privateKey: `0x${'11'.repeat(32)}`,
    privateKeyNetwork: Network.ETHEREUM,
    security: { type: 'biometrics' },
  });
  // The wallet must be created before the cache is loaded, and both come before it is selected and
  // the screen opened.
  await loadWalletCache();
  useAppStore.setState({ selectedWalletId: wallet.id });
  const app = open();
  await screen.findByText(t('wallet.securityProtectionBiometricsOnly'), {}, { timeout: 10_000 });
  expect(screen.queryByText(t('wallet.notBackedUp'))).toBeNull();
  await press(t('wallet.privateKey'));
  expect(app.getPathnameWithParams()).toBe(`/config/wallet-private-key?walletId=${wallet.id}`);
  // Goes back to the security page, where the passcode row is.
  act(() => router.back());
  await press(t('wallet.setPasscode'));
  expect(app.getPathname()).toBe('/config/change-password');
});

// The row is found by its title on every tap, so the title must stay the same while the timeout
// changes. The value before the first tap is not checked; the four taps give 5m, 1m, immediate and
// off.
test('each tap shortens the time until the app locks, and the last one ends the lock', async () => {
  open();
  const timeouts = [];
  for (let tap = 0; tap < 4; tap += 1) {
    await press(t('wallet.appLockSetting'));
    timeouts.push(useAppLockStore.getState().timeout);
  }
  expect(timeouts).toEqual(['5m', '1m', 'immediate', 'off']);
});
