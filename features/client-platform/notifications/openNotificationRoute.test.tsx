/*
 * Builds a small tree of routes with tabs, chats inside one tab and pages over the tabs, then
 * opens a notification's route from several places. It walks back as far as the router allows and
 * compares the paths on the way. A row therefore fails for a wrong page, and also for one too many
 * or too few beneath it.
 */
import { router, Stack, Tabs, useSegments } from 'expo-router';
import { act, renderRouter } from 'expo-router/testing-library';
import { Text } from 'react-native';
import { openNotificationRoute } from './openNotificationRoute';

/**
 * Root writes these at each render, so the call under test gets the segments of the screen in
 * sight.
 */
let segments: readonly string[] = [];

function Root() {
  segments = useSegments();
  return <Stack />;
}
const page = () => <Text>page</Text>;
/**
 * Makes (main) the initial route of the chat stack, so that the chats can lie beneath a chat
 * opened from outside: the trails expect /im after it.
 */
const stack = { unstable_settings: { initialRouteName: '(main)' }, default: () => <Stack /> };

function start(initialUrl: string) {
  return renderRouter(
    {
      _layout: Root,
      '(app)/_layout': () => <Stack />,
      '(app)/config/messages': page,
      '(app)/config/about': page,
      '(app)/config/security': page,
      '(app)/(tabs)/_layout': () => (
        <Tabs>
          <Tabs.Screen name="home" />
          <Tabs.Screen name="im" />
        </Tabs>
      ),
      '(app)/(tabs)/home': page,
      '(app)/(tabs)/im/_layout': stack,
      '(app)/(tabs)/im/(main)/_layout': () => <Tabs />,
      '(app)/(tabs)/im/(main)/index': page,
      '(app)/(tabs)/im/(main)/contacts': page,
      '(app)/(tabs)/im/[...page]': page,
    },
    { initialUrl },
  );
}

const CHAT = '/im/private/u1';
const MESSAGES = '/config/messages';

// A row holds the paths visited, the route to open and the trail back, with the opened page first.
// In the second row /config/about is missing from the trail because the message took its place.
test.each([
  ['a message over a tab', ['/home'], MESSAGES, [MESSAGES, '/home']],
  ['a message in place of a page', ['/home', '/config/about'], MESSAGES, [MESSAGES, '/home']],
  ['a chat over a tab', ['/home'], CHAT, [CHAT, '/im', '/home']],
  [
    'a chat from a page',
    ['/home', '/config/security', '/config/about'],
    CHAT,
    [CHAT, '/im', '/home'],
  ],
  ['a chat in place of another', ['/home', '/im', '/im/private/u2'], CHAT, [CHAT, '/im', '/home']],
  [
    'a chat over the chats',
    ['/home', '/im/contacts'],
    CHAT,
    [CHAT, '/im/contacts', '/im', '/home'],
  ],
  [
    'a message over a chat',
    ['/home', '/im', '/im/private/u2'],
    MESSAGES,
    [MESSAGES, '/im/private/u2', '/im', '/home'],
  ],
  [
    'contacts from a chat',
    ['/home', '/im', '/im/private/u2'],
    '/im/contacts',
    ['/im/contacts', '/im', '/home'],
  ],
  ['the chats from a page', ['/home', '/config/about'], '/im', ['/im', '/home']],
  ['the chats from a tab', ['/home'], '/im', ['/im', '/home']],
])('%s', (_name, [first = '', ...visited], route, trail) => {
  const app = start(first);
  // The first path starts the app, and the others are pushed one by one to build the history.
  for (const path of visited) act(() => router.push(path as '/home'));
  act(() => openNotificationRoute(route, segments));
  const seen = [app.getPathname()];
  // The limit ends the walk if going back never does; the longest trail expected has four paths.
  while (router.canGoBack() && seen.length < 8) {
    act(() => router.back());
    seen.push(app.getPathname());
  }
  expect(seen).toEqual(trail);
});
