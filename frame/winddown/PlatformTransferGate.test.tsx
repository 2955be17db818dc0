import { router, Stack } from 'expo-router';
import { act, renderRouter, screen } from 'expo-router/testing-library';
import { Text } from 'react-native';
import { PlatformTransferGate } from './PlatformTransferGate';
import { PlatformWinddownContext, refusePlatformAccess } from './usePlatformWinddown';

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
  expect(router.canGoBack()).toBe(given.path !== '/home');
});
