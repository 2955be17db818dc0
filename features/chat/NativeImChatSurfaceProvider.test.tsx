/*
 * Runs provider, routes and surface store together under a real router, with only the chat screen
 * replaced by a line of text. That text names the chat and says whether it is in front, and each
 * test decides by finish() when a screen reports that it is ready. Mounting is recorded apart from
 * showing, since a chat may stay mounted while nobody can see it.
 */
import { router, Stack } from 'expo-router';
import { act, renderRouter, screen } from 'expo-router/testing-library';
import { useEffect } from 'react';
import { Text } from 'react-native';
import { firstNativeImState } from '@/im/session/firstNativeImState';
import type { NativeImState } from '@/im/session/nativeImState';
import { createNativeImStore, NativeImContext } from '@/im/session/nativeImStore';
import { useNativeImSceneFocus } from '@/im/session/sceneFocus';
import { i18n, initI18n } from '@/ui/i18n/i18n';
import { useAppLockStore } from '@/wallet/vault/appLockStore';
import { NativeImChatRouteSurface } from './NativeImChatRouteSurface';
import { NativeImChatSurfaceProvider } from './NativeImChatSurfaceProvider';

interface FakeScreenProps {
  targetId: string;
  onSurfaceReady: () => void;
}

/** By chat, how its screen tells that it can be seen. */
const reports = new Map<string, () => void>();

const mockMounted: string[] = [];

function MockScreen({ targetId, onSurfaceReady }: FakeScreenProps) {
  const place = useNativeImSceneFocus() ? ' in front' : '';
  // Without dependencies on purpose: after each render the map holds the newest callback, so
  // finish() never reports through an outdated one.
  useEffect(() => {
    reports.set(targetId, onSurfaceReady);
  });
  // Runs once for each mounting, so a second 'Ann' in the list means that her screen was thrown
  // away and made again.
  useEffect(() => {
    mockMounted.push(targetId);
  }, [targetId]);
  return <Text>{targetId + place}</Text>;
}

jest.mock('./NativeImChatScreen', () => ({
  NativeImChatScreen: (props: FakeScreenProps) => <MockScreen {...props} />,
}));

function start(changes: Partial<NativeImState>) {
  const store = createNativeImStore({ ...firstNativeImState(), ...changes });
  renderRouter(
    {
      // The provider goes around the Stack, not inside a page, so the chats live on when a route
      // is popped.
      _layout: () => (
        <NativeImContext value={store}>
          <NativeImChatSurfaceProvider>
            <Stack />
          </NativeImChatSurfaceProvider>
        </NativeImContext>
      ),
      index: () => <Text>chats</Text>,
      a: () => <NativeImChatRouteSurface kind="private" targetId="Ann" />,
      b: () => <NativeImChatRouteSurface kind="private" targetId="Bob" />,
    },
    { initialUrl: '/' },
  );
  return store;
}

const SIGNED_IN: Partial<NativeImState> = {
  walletIdentityStatus: 'ready',
  payload: { userId: 'u1' } as NativeImState['payload'],
};
const open = (path: '/a' | '/b') => act(() => router.push(path));
/** What people can see and read out, and what is only mounted. */
const isShown = (text: string) => screen.queryByText(text) !== null;
const isMounted = (text: string) =>
  screen.queryByText(text, { includeHiddenElements: true }) !== null;
const finish = (chat: string) => act(() => reports.get(chat)?.());

beforeAll(async () => {
  initI18n();
  await i18n.changeLanguage('en');
});
beforeEach(() => {
  mockMounted.length = 0;
  // Both fields are needed: until the lock's state has been hydrated, the provider takes the app
  // as locked.
  useAppLockStore.setState({ hasHydrated: true, isLocked: false });
});

test('a chat shows when it is ready, and at once when the user comes back to it', () => {
  start(SIGNED_IN);
  open('/a');
  expect(isMounted('Ann in front')).toBe(true);
  expect(isShown('Ann in front')).toBe(false);
  finish('Ann');
  expect(isShown('Ann in front')).toBe(true);

  open('/b');
  expect(isMounted('Ann')).toBe(true);
  expect(isShown('Ann')).toBe(false);
  finish('Bob');
  // Bob's route goes but his chat stays mounted. Ann is still marked ready, so she shows without a
  // second finish().
  act(() => router.back());
  expect(isShown('Ann in front')).toBe(true);
  expect(isShown('Bob')).toBe(false);
});

test('until the user is signed in, the route says so; then the chat comes by itself', () => {
  const store = start({ walletIdentityStatus: 'error' });
  open('/a');
  expect(isShown('Try again')).toBe(true);
  expect(screen.getByRole('button', { name: 'Back' })).toBeOnTheScreen();
  // The user id gives the provider a new scope and thus a new store; the route, still open,
  // attaches to it without any navigation.
  act(() => store.publish({ ...store.getSnapshot(), ...SIGNED_IN }));
  expect(isShown('Try again')).toBe(false);
  expect(isMounted('Ann in front')).toBe(true);
});

test('behind the app lock nothing of a chat is seen, and no other page in its place', () => {
  start(SIGNED_IN);
  open('/a');
  finish('Ann');
  // The route lets go of the chat but the store keeps it, ready as it was, so unlocking needs no
  // new report.
  act(() => useAppLockStore.setState({ isLocked: true }));
  expect(isShown('Ann')).toBe(false);
  expect(isShown('Try again')).toBe(false);
  act(() => useAppLockStore.setState({ isLocked: false }));
  expect(isShown('Ann in front')).toBe(true);
});

test('while the session is renewed a chat is only hidden; another user doesn’t get it', () => {
  const store = start(SIGNED_IN);
  const publish = (changes: Partial<NativeImState>) =>
    act(() => store.publish({ ...store.getSnapshot(), ...changes }));
  open('/a');
  finish('Ann');
  // Without a user id the provider keeps the scope it had, 'u1', and with it the same store.
  publish({ walletIdentityStatus: 'resolving', payload: null });
  expect(isShown('Ann')).toBe(false);
  publish(SIGNED_IN);
  expect(isShown('Ann in front')).toBe(true);
  expect(mockMounted).toEqual(['Ann']);

  // Another id is another scope: the old store is disposed of, and the same route mounts Ann
  // afresh for 'u2'.
  publish({ payload: { userId: 'u2' } as NativeImState['payload'] });
  expect(mockMounted).toEqual(['Ann', 'Ann']);
});
