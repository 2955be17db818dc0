/*
 * Runs the first route inside a small in-memory router and checks where it leads. Each test puts
 * wallet rows into the database and matching or deliberately differing values into the app store,
 * then waits for the path. The tests cover the choice of the first screen, the retry after unread
 * preferences, and a link to the start in a running app.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { router, Stack, Tabs } from 'expo-router';
import { renderRouter } from 'expo-router/testing-library';
import { Text } from 'react-native';
import { initI18n } from '@/ui/i18n/i18n';
import { t } from '@/ui/i18n/t';
import { db } from '@/wallet/db/database';
import { wallets } from '@/wallet/db/schema';
import { resetDatabase } from '@/wallet/db/testing/resetDatabase';
import { walletRow } from '@/wallet/session/testing/rows';
import { useAppStore } from '@/wallet/store/appStore';
import { FirstRoute, FirstRouteErrorBoundary } from './FirstRoute';

const start = () =>
  renderRouter({
    _layout: () => <Stack />,
    index: { default: FirstRoute, ErrorBoundary: FirstRouteErrorBoundary },
    '(app)/(welcome)/create-or-import': () => <Text>Welcome</Text>,
    'upgrade-security': () => <Text>Upgrade</Text>,
    home: () => <Text>Home</Text>,
  });

beforeAll(initI18n);
// Both the database and the store outlive a test, so both go back to a phone without a wallet.
beforeEach(async () => {
  await resetDatabase();
  useAppStore.setState({ hasHydrated: true, isInitWallet: false, selectedWalletId: undefined });
});

test.each([
  ['no wallet', undefined, '/create-or-import'],
  ['a wallet with today’s protection', { securityVersion: 'v2' }, '/home'],
  ['one with the older protection', { securityVersion: 'v1' }, '/upgrade-security?forced=1'],
  [
    'one whose upgrade was put off',
    { securityVersion: 'v1', securityUpgradeDeferred: true },
    '/home',
  ],
])('with %s the app opens on its screen', async (_name, ext, path) => {
  // Without ext no row is written and the store keeps isInitWallet false, which is the case that
  // ends on the welcome screen.
  if (ext) {
    await db.insert(wallets).values(walletRow('w', { ext }));
    useAppStore.setState({ isInitWallet: true, selectedWalletId: 'w' });
  }
  const app = start();
  await waitFor(() => expect(app.getPathnameWithParams()).toBe(path));
});

test('preferences that could not be read are read again by the retry', async () => {
  // The row exists while the store still knows of no wallet; the retry has to bring the two
  // together before it can end at /home.
  await db.insert(wallets).values(walletRow('w'));
  useAppStore.setState({ hasHydrated: false });
  // React logs an error that a boundary catches, which would clutter the test output.
  jest.spyOn(console, 'error').mockImplementation(() => {});
  const app = start();
  // Thirty seconds of fake time with hasHydrated still false bring up the recovery notice.
  act(() => jest.advanceTimersByTime(30_000));
  fireEvent.press(screen.getByText(t('appRecovery.retry')));
  await waitFor(() => expect(app.getPathname()).toBe('/home'));
});

test('a link to the start leads a running app back to the tabs it has', async () => {
  await db.insert(wallets).values(walletRow('w'));
  useAppStore.setState({ isInitWallet: true, selectedWalletId: 'w' });
  const app = renderRouter({
    _layout: () => <Stack />,
    index: FirstRoute,
    '(app)/_layout': () => <Stack />,
    '(app)/(tabs)/_layout': () => <Tabs />,
    '(app)/(tabs)/home': () => <Text>Home</Text>,
    '(app)/language': () => <Text>Languages</Text>,
  });
  await waitFor(() => expect(app.getPathname()).toBe('/home'));
  act(() => router.push('/language'));
  act(() => router.push('/'));
  await waitFor(() => expect(app.getPathname()).toBe('/home'));
  // A second copy of the tabs would lie hidden in the stack, so hidden elements are counted too.
  expect(screen.getAllByText('Home', { includeHiddenElements: true })).toHaveLength(1);
});
