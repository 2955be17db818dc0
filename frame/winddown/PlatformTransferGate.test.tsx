/*
 * Puts the gate into a small router with two pages and supplies the winddown state directly,
 * without the provider. One test opens the page in each state; the other changes the state while
 * the page is open.
 */
import { router, Stack } from 'expo-router';
import { act, renderRouter, screen } from 'expo-router/testing-library';
import { Text, TextInput } from 'react-native';
import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import { PlatformTransferGate } from './PlatformTransferGate';
import { PlatformWinddownContext, refusePlatformAccess } from './usePlatformWinddown';

// Blocked while still loading doesn't send anyone away: the path stays at /transfer, but the
// content isn't drawn. Only blocked with loading over leads to /home.
test.each([
  { loading: true, platformBlocked: true, path: '/transfer', isShown: false },
  { loading: false, platformBlocked: true, path: '/home', isShown: false },
  { loading: false, platformBlocked: false, path: '/transfer', isShown: true },
])('loading $loading, blocked $platformBlocked: ends at $path', (given) => {
  const app = renderRouter(
    {
      _layout: () => (
        <PlatformWinddownContext value={{ ...given, requirePlatformAccess: refusePlatformAccess }}>
          <Stack />
        </PlatformWinddownContext>
      ),
      home: () => <Text>Home</Text>,
      transfer: () => (
        <PlatformTransferGate>
          <Text>Transfer</Text>
        </PlatformTransferGate>
      ),
    },
    { initialUrl: '/home' },
  );
  act(() => router.push('/transfer'));
  expect(app.getPathname()).toBe(given.path);
  expect(screen.queryByText('Transfer') !== null).toBe(given.isShown);
  // Nothing may lie beneath /home afterwards, so the way back must not leave the refused page or a
  // second home in the history.
  expect(router.canGoBack()).toBe(given.path !== '/home');
});

test('what was typed outlasts a look at another app, unless the platform has closed', () => {
  const open = { loading: false, platformBlocked: false };
  // A store outside React lets the test change the context while the same gate stays mounted and
  // remembers that it has opened.
  const given = createStore(() => open);
  const Layout = () => (
    <PlatformWinddownContext
      value={{ ...useStore(given), requirePlatformAccess: refusePlatformAccess }}
    >
      <Stack />
    </PlatformWinddownContext>
  );
  const Transfer = () => (
    <PlatformTransferGate>
      <TextInput accessibilityLabel="Amount" />
    </PlatformTransferGate>
  );
  const routes = { _layout: Layout, home: () => <Text>Home</Text>, transfer: Transfer };
  const app = renderRouter(routes, { initialUrl: '/home' });
  act(() => router.push('/transfer'));
  const field = screen.getByLabelText('Amount');
  // The gate hides the field with display none but keeps it mounted, and the query doesn't find
  // hidden elements.
  act(() => given.setState({ loading: true, platformBlocked: true }));
  expect(screen.queryByLabelText('Amount')).toBeNull();
  act(() => given.setState(open));
  // Compares the instance itself: a field that was mounted anew would have lost its text.
  expect(screen.getByLabelText('Amount')).toBe(field);
  act(() => given.setState({ loading: false, platformBlocked: true }));
  expect(app.getPathname()).toBe('/home');
});
