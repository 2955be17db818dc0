/*
 * Renders `TabLayout` inside a small route tree and checks it through paths, texts and tab labels.
 * The tests cover the wait for preferences and wallet, the memory of each mode's last tab, the bar
 * that goes with the tab in sight, and the unread count with the early mounting of the messages.
 * The stores are the real ones, filled before each test, while the messaging state is a mock.
 */
import { router, Stack } from 'expo-router';
import { act, fireEvent, renderRouter, screen, within } from 'expo-router/testing-library';
import { Text } from 'react-native';
import { MessageTabsLayout } from '@/features/messages/MessageTabsLayout';
import { useAppConfigStore } from '@/frame/app-config/appConfigStore';
import { firstNativeImState } from '@/im/session/firstNativeImState';
import { useNativeImNavigationState } from '@/im/useNativeImNavigationState';
import { i18n, initI18n } from '@/ui/i18n/i18n';
import { useAppStore } from '@/wallet/store/appStore';
import { TabLayout } from './TabLayout';

jest.mock('@/im/useNativeImNavigationState');

/**
 * Lets a query reach screens that are mounted but out of sight.
 */
const HIDDEN_TOO = { includeHiddenElements: true };
const NOBODY = firstNativeImState();
/**
 * Makes a component that draws the given text, so a text that is found tells which page is
 * mounted.
 */
const page = (text: string) => () => <Text>{text}</Text>;

function start(initialUrl = '/home') {
  // `WalletTabs` names each of these as a screen, so each needs a route here.
  const tabs = ['home', 'discover', 'config', 'stocks', 'marudo-preview', 'tab-slot-3'];
  const slots = ['tab-slot-0', 'tab-slot-1', 'tab-slot-2'];
  return renderRouter(
    {
      '(app)/_layout': () => <Stack />,
      '(app)/(welcome)/create-or-import': page('Welcome'),
      '(app)/config/language': page('Languages'),
      '(app)/(tabs)/_layout': TabLayout,
      ...Object.fromEntries(
        [...tabs, ...slots].map((name) => [`(app)/(tabs)/${name}`, page(name)]),
      ),
      '(app)/(tabs)/im/_layout': () => <Stack />,
      '(app)/(tabs)/im/(main)/_layout': MessageTabsLayout,
      '(app)/(tabs)/im/(main)/index': page('chats'),
      '(app)/(tabs)/im/(main)/contacts': page('contacts'),
      '(app)/(tabs)/im/(main)/live': page('live'),
      '(app)/(tabs)/im/(main)/profile': page('profile'),
      '(app)/(tabs)/im/search': page('search'),
    },
    { initialUrl },
  );
}

/**
 * Where several tabs share a name, the last one in the tree is pressed. The awaited `act` lets the
 * effects of the press settle before the next check.
 */
const press = (name: string) =>
  act(async () => fireEvent.press(screen.getAllByRole('tab', { name }).at(-1) as never));
/** The titles of the bottom bar, also while a pushed page lies over it. */
const barTitles = () =>
  screen
    .queryAllByTestId('floating-tab-container', HIDDEN_TOO)
    .flatMap((bar) => within(bar).getAllByRole('tab', HIDDEN_TOO))
    .map((tab) => tab.props.accessibilityLabel);

// The tests find tabs by their English titles, so the language is fixed first.
beforeAll(async () => {
  initI18n();
  await i18n.changeLanguage('en');
});
// The stores outlive a test, so each one starts again from an existing wallet, no configured tabs
// and nobody signed in to messages.
beforeEach(() => {
  useAppStore.setState({ hasHydrated: true, isInitWallet: true });
  useAppConfigStore.setState({ bottomTabs: [] });
  jest.mocked(useNativeImNavigationState).mockReturnValue(NOBODY);
});

test('waits for the preferences, then sends whoever has no wallet to make one', () => {
  useAppStore.setState({ hasHydrated: false, isInitWallet: false });
  const app = start();
  expect(app.getPathname()).toBe('/home');
  // The path is already right while nothing is drawn, because `TabLayout` returns null until the
  // preferences are known.
  expect(screen.queryByText('home')).toBeNull();
  act(() => useAppStore.setState({ hasHydrated: true }));
  expect(app.getPathname()).toBe('/create-or-import');
});

test('each mode is found again as it was left', async () => {
  const app = start();
  await press('Discover');
  await press('Social');
  expect(app.getPathname()).toBe('/im');
  await press('Contacts');
  expect(app.getPathname()).toBe('/im/contacts');

  // Discover was the last wallet tab, so Wallet leads back there and not to `/home`. Contacts is
  // kept for Social in the same way.
  await press('Wallet');
  expect(app.getPathname()).toBe('/discover');
  await press('Social');
  expect(app.getPathname()).toBe('/im/contacts');
});

test('the bottom bar belongs to the tab in sight', async () => {
  start();
  expect(barTitles()).toEqual(['Assets', 'Trade', 'Discover', 'Me']);
  act(() => router.push('/config/language'));
  expect(barTitles()).toEqual(['Assets', 'Trade', 'Discover', 'Me']);
  act(() => router.dismissTo('/im'));
  expect(barTitles()).toEqual(['Chats', 'Contacts', 'Live']);
  // Search belongs to the messaging area but lies outside its tabs, so no bar is drawn at all.
  act(() => router.push('/im/search'));
  expect(barTitles()).toEqual([]);
});

test('who is signed in to messages sees what waits, and finds them ready', async () => {
  jest.useFakeTimers();
  jest.mocked(useNativeImNavigationState).mockReturnValue({
    ...NOBODY,
    cacheHydrated: true,
    walletIdentityStatus: 'ready',
    payload: { userId: 'u1', token: '', groups: [], permissions: {}, retiredUserIds: [] },
    unreadSummary: { ...NOBODY.unreadSummary, total: 120 },
  });
  const app = start();
  // A total of 120 is more than the badge spells out, so it reads 99+.
  expect(screen.getByText('99+', HIDDEN_TOO)).toBeTruthy();
  // After the delay the chats are mounted though nobody opened them, and the path is still
  // `/home`.
  await act(() => jest.advanceTimersByTimeAsync(1000));
  expect(screen.getByText('chats', HIDDEN_TOO)).toBeTruthy();
  expect(app.getPathname()).toBe('/home');
  jest.useRealTimers();
});
