/*
 * Runs the messaging stack and its tabs in a small route tree and checks where a link or a push
 * ends up and what lies beneath it. The layouts are the real ones, while most pages are mere
 * texts. A test opens a url with start, moves on if need be, and lets wayBack walk to the
 * beginning, so that one array describes the whole history.
 */
import { router, Stack } from 'expo-router';
import { act, fireEvent, renderRouter, screen } from 'expo-router/testing-library';
import { Text } from 'react-native';
import { openMessaging } from '@/frame/openMessaging';
import { WalletSocialModeHeaderContext } from '@/frame/tabs/modeHeaderContexts';
import { NativeImProvider } from '@/im/NativeImProvider';
import { recordNativeImUpgradeError } from '@/im/requests/upgradeGate';
import { i18n, initI18n } from '@/ui/i18n/i18n';
import { LeadTo } from '@/ui/navigation/LeadTo';
import { MessageStackLayout } from './MessageStackLayout';
import { MessageTabsLayout } from './MessageTabsLayout';

/**
 * The text tells a test whether the page is on screen.
 */
const page = (text: string) => () => <Text>{text}</Text>;
/**
 * Has the form of a route module. The initial route puts the tabs beneath a page that a link opens
 * directly; without it there would be nothing to go back to.
 */
const layout = {
  unstable_settings: { initialRouteName: '(main)' },
  default: MessageStackLayout,
};

function start(initialUrl: string) {
  return renderRouter(
    {
      // Supplies what the layouts take from outside: the messaging provider and the header that
      // the tabs read from context.
      _layout: () => (
        <NativeImProvider>
          <WalletSocialModeHeaderContext value={<Text>way to the wallet</Text>}>
            <Stack />
          </WalletSocialModeHeaderContext>
        </NativeImProvider>
      ),
      home: page('home'),
      'config/about': page('about'),
      'im/_layout': layout,
      'im/(main)/_layout': MessageTabsLayout,
      'im/(main)/index': page('chats'),
      'im/(main)/contacts': page('contacts'),
      'im/(main)/live': page('live'),
      'im/(main)/profile': page('profile'),
      'im/red-packets': () => <LeadTo href="/im" />,
      'im/contacts/faq': () => <LeadTo href="/im" />,
      'im/groups/[groupId]/index': page('group'),
      'im/private/[userId]/index': page('private chat'),
      'im/live/[roomId]': page('room'),
      'im/social/feed': page('feed'),
    },
    { initialUrl },
  );
}

/**
 * Takes the getter and not a path, since the path has to be read again after each step back.
 */
function wayBack(pathname: () => string): string[] {
  const seen = [pathname()];
  // Six paths at most, so a history that runs in circles shows up as a wrong array and not as a
  // test that hangs.
  while (router.canGoBack() && seen.length < 6) {
    act(() => router.back());
    seen.push(pathname());
  }
  return seen;
}

// The language is set because a test below finds a button by its English label.
beforeAll(async () => {
  initI18n();
  await i18n.changeLanguage('en');
});

test.each([
  ['a chat has the chats beneath it', '/im/private/u1', ['/im/private/u1', '/im']],
  ['a closed page ends at the chats', '/im/social/feed', ['/im']],
  ['a page that leads on to the chats leaves nothing behind', '/im/contacts/faq', ['/im']],
  ['so does one that is closed, too', '/im/red-packets', ['/im']],
])('%s', (_name, link, trail) => {
  const app = start(link);
  // The first entry is where the link ended up, so ['/im'] says both that it led to the chats and
  // that nothing lies beneath them.
  expect(wayBack(app.getPathname)).toEqual(trail);
});

test('a chat that a notification opens has the chats beneath it, too', () => {
  const app = start('/home');
  act(() => openMessaging('/im/private/u1'));
  // Home stays at the bottom, as the chat was opened from within the running app.
  expect(wayBack(app.getPathname)).toEqual(['/im/private/u1', '/im', '/home']);
});

test('a live room that is opened from a chat over it is the one that goes on', () => {
  const app = start('/im/live/a');
  // The second push of the room moves its existing screen to the top instead of adding one, which
  // is why it is missing between the chat and the tabs.
  for (const path of ['/im/private/u1', '/im/live/a'] as const) act(() => router.push(path));
  expect(wayBack(app.getPathname)).toEqual(['/im/live/a', '/im/private/u1', '/im']);
});

// Last: the demand stands until the app ends.
test('the way to the update takes the place of an open chat, and of all else', () => {
  const app = start('/im/private/u1');
  act(() => void recordNativeImUpgradeError(new Error('SOCIAL_APP_UPGRADE_REQUIRED')));
  // Only the content of the screens is exchanged. The routes stay, so the way back further down
  // still passes the chat.
  expect(screen.queryByText('private chat')).toBeNull();
  act(() => void fireEvent.press(screen.getByRole('button', { name: 'Check for updates' })));
  expect(app.getPathname()).toBe('/config/about');
  expect(wayBack(app.getPathname)).toEqual(['/config/about', '/im/private/u1', '/im']);
  expect(screen.getByText('way to the wallet')).toBeVisible();
  expect(screen.queryByText('chats')).toBeNull();
});

test.each(['/im', '/im/contacts', '/im/live'])('%s stays where it is for its tab', (path) => {
  expect(start(path).getPathname()).toBe(path);
});
