/*
 * Lists the messages from `useClientMessages` below the update card and the notification
 * preferences. A message is marked read in two ways: by the code in the route when the screen is
 * opened from a link, or by a press on its card. Both go through the same `markRead`. The hook is
 * asked to refresh on a client push and on return to the foreground, and the user can pull to
 * refresh as well.
 */
import '@/ui/i18n/messages/messageCenter';
import '@/ui/i18n/messages/stack';
import '@/ui/i18n/messages/updateModal';
import { router } from 'expo-router';
import Bell from 'lucide-react-native/icons/bell';
import { useEffect, useEffectEvent } from 'react';
import { RefreshControl } from 'react-native';
import type { ClientMessage } from '@/api/wallet-core/clientMessages';
import { readMessageCode } from '@/im/model/notificationRoutes';
import { useT } from '@/ui/i18n/t';
import { useRouteText } from '@/ui/navigation/useRouteText';
import { SecondPageShell } from '@/ui/page/SecondPageShell';
import { SettingsPageCard } from '@/ui/page/SettingsPageCard';
import { SETTINGS_MENU_SECTION_GAP } from '@/ui/page/settingsMenuMetrics';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Center } from '@/ui/toolkit/Center';
import { Icon } from '@/ui/toolkit/Icon';
import { Spinner } from '@/ui/toolkit/Spinner';
import { useRunAlone } from '@/ui/toolkit/useRunAlone';
import { MessageCard } from './messages/MessageCard';
import { MessageCenterPreferences } from './messages/MessageCenterPreferences';
import { PackageUpdateCard } from './messages/PackageUpdateCard';
import { trackClientEvent } from './trackClientEvent';
import { useClientMessages } from './useClientMessages';

/** What the maker tells the user, and how notifications reach them. */
export function MessageCenterScreen() {
  const t = useT();
  const { primaryBorder } = useBrandTokens();
  const { messages, markRead, refresh } = useClientMessages({
    refreshOnClientPush: true,
    refreshOnForeground: true,
  });
  // This flag covers the pull alone, so the refresh spinner doesn't turn for refreshes that the
  // hook starts by itself.
  const { isRunning: isPulled, runAlone } = useRunAlone();

  // A notification leads here with the code of its message; any link may, too.
  const openedCode = readMessageCode(useRouteText('messageCode'));
  // The effect event calls the latest `markRead` without making it a dependency. As a dependency,
  // a new function identity would run the effect again for a code already handled.
  const markOpenedRead = useEffectEvent(markRead);
  useEffect(() => {
    // A route without a readable code marks nothing. A different code on the mounted screen runs
    // the effect again.
    if (openedCode) void markOpenedRead(openedCode);
  }, [openedCode]);

  // A press on a message already read is still tracked and still leads on; only the marking is
  // left out. Marking isn't awaited, so a slow request doesn't hold back the navigation.
  const open = ({ code, read, otaUpdate }: ClientMessage) => {
    trackClientEvent('message_opened', { message_code: code });
    if (!read) void markRead(code);
    // Only a message about an over-the-air update leads to another page; the others stay in the
    // list.
    if (otaUpdate) router.push('/config/about?checkUpdate=1');
  };
  return (
    <SecondPageShell
      title={t('config.messageCenter')}
      contentContainerStyle={{ gap: SETTINGS_MENU_SECTION_GAP }}
      refreshControl={
        <RefreshControl
          colors={[primaryBorder]}
          refreshing={isPulled}
          onRefresh={() => void runAlone(refresh)}
        />
      }
    >
      <PackageUpdateCard />
      <MessageCenterPreferences />
      {messages.isPending ? <LoadingCard /> : null}
      {messages.data?.items.map((message) => (
        <MessageCard key={message.code} message={message} onPress={() => open(message)} />
      ))}
      {messages.isPending || messages.data?.items.length ? null : <NoMessages />}
    </SecondPageShell>
  );
}

/**
 * Takes the place of the list while the messages are pending. The update card and the preferences
 * above don't wait for it.
 */
function LoadingCard() {
  const t = useT();
  return (
    <SettingsPageCard>
      <Center className="gap-[8px] p-[24px]">
        <Spinner />
        <Text size="sm" className="text-fg-secondary">
          {t('common.loading')}
        </Text>
      </Center>
    </SettingsPageCard>
  );
}

/**
 * Appears once nothing is pending and there are no items to draw, so it never stands next to
 * `LoadingCard`.
 */
function NoMessages() {
  const t = useT();
  return (
    <Center className="gap-[8px] px-[24px] py-[40px]">
      <Icon as={Bell} size={32} className="text-fg-muted" />
      <Text className="text-center font-semibold text-fg-primary">{t('config.noMessages')}</Text>
      <Text size="sm" className="text-center text-fg-secondary">
        {t('config.noMessagesDesc')}
      </Text>
    </Center>
  );
}
