/*
 * Draws the messaging home: a header with search and actions, and below it either what keeps the
 * user out or the list of conversations. HomeContent makes that choice from the store and the
 * entry hook. ConversationList then reads what its rows have in common, such as the current day,
 * presence and live rooms, and passes it down. A long press on a row goes to the conversation
 * actions, whose state drives the context menu and the confirmation dialog beside the list.
 */
import '@/ui/i18n/messages/messageRules';
import { FlashList } from '@shopify/flash-list';
import { router } from 'expo-router';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { getFloatingTabBarContentInset } from '@/frame/tabs/floatingTabBarInset';
import { toNativeImActivationGate } from '@/im/session/activation';
import { useNativeImContactRemarksRefresh } from '@/im/session/contacts/useNativeImContactRemarks';
import { NativeImConversationPreparation } from '@/im/session/conversationPreparation';
import { useNativeImPrivatePresence } from '@/im/session/presenceHooks';
import { useNativeImSceneFocus } from '@/im/session/sceneFocus';
import { useNativeImFields, useNativeImSelector } from '@/im/session/useNativeIm';
import { useNativeImCalendarNow } from '@/im/session/useNativeImCalendarNow';
import { Box } from '@/ui/toolkit/Box';
import { ImHomeHeader } from '../messaging-kit/ImHomeHeader';
import { NativeImActivationState } from '../messaging-kit/NativeImActivationState';
import { NativeImHomeActions } from '../messaging-kit/NativeImHomeActions';
import { NativeImHomeEntryState } from '../messaging-kit/NativeImHomeEntryState';
import { useHomeEntry } from '../messaging-kit/useHomeEntry';
import { HomeConversation } from './home/HomeConversation';
import { HomeFoot } from './home/HomeFoot';
import { HomeTop } from './home/HomeTop';
import { NoConversations } from './home/NoConversations';
import { useHomeLive } from './home/useHomeLive';
import { useHomeTitle } from './home/useHomeTitle';
import { useNativeImHomeBack } from './home/useNativeImHomeBack';
import { useOpenConversation } from './home/useOpenConversation';
import { NativeImConversationContextMenu } from './NativeImConversationContextMenu';
import { useNativeImHomeConversationActions } from './useNativeImHomeConversationActions';

/** Messaging's first page: everybody with whom the user talks. */
export function NativeImHomeScreen() {
  useNativeImHomeBack();
  return (
    <Box className="flex-1 bg-brand-page-bg">
      <ImHomeHeader
        title={useHomeTitle()}
        right={<NativeImHomeActions />}
        onSearch={() => router.push('/im/search')}
      />
      <HomeContent />
    </Box>
  );
}

/** The chats, or what keeps the user from them. */
function HomeContent() {
  const { obstacle, retry } = useHomeEntry();
  // Only whether there are conversations matters here, not which ones.
  const hasConversations = useNativeImSelector(({ conversations }) => conversations.length > 0);
  // A payload in the store rules activation out, whatever socialActivation holds. Without one, a
  // gate other than null asks for it.
  const needsActivation = useNativeImSelector(
    ({ payload, socialActivation }) =>
      payload === null && toNativeImActivationGate(socialActivation) !== null,
  );
  // Checked first, so activation takes the page even when conversations are already there.
  if (needsActivation) return <NativeImActivationState />;
  // An obstacle takes the whole page only while there is nothing to list. With one conversation or
  // more the list stays, and HomeTop tells of the obstacle in a notice above it.
  if (obstacle && !hasConversations) return <NativeImHomeEntryState onRetry={retry} />;
  return <ConversationList />;
}

/**
 * A component of its own, so the hooks below run only while the list is on the page and not behind
 * an activation or entry state.
 */
function ConversationList() {
  // Feeds the padding under the list, which lets the last content scroll clear of the floating tab
  // bar.
  const { bottom } = useSafeAreaInsets();
  const { conversations } = useNativeImFields('conversations');
  useNativeImContactRemarksRefresh();
  const now = useNativeImCalendarNow();
  // Looked up by targetId for every row, groups included; HomeConversation passes the answer on
  // for private chats only.
  const presence = useNativeImPrivatePresence();
  // One source for two places: its items fill the rail in the list's header, and roomOf finds the
  // room for a single row.
  const live = useHomeLive();
  const actions = useNativeImHomeConversationActions();
  // Handed as it is to each row. The rows are memoised, so wrapping it in a new function here
  // would redraw them with every render of the list.
  const openConversation = useOpenConversation();
  // The JSX below calls the scene focus hook, so no conditional return may come before it, or the
  // order of hooks would change between renders.
  return (
    <>
      <FlashList
        data={conversations}
        keyExtractor={(conversation) => conversation.key}
        renderItem={({ item }) => (
          <HomeConversation
            item={item}
            now={now}
            liveRoom={live.roomOf(item)}
            online={presence.get(item.targetId)}
            longPressHint={actions.longPressHint}
            onPress={openConversation}
            onLongPress={actions.onLongPress}
            onOpenLive={openLiveRoom}
          />
        )}
        ListHeaderComponent={<HomeTop liveItems={live.items} onOpenLive={openLiveRoom} />}
        ListEmptyComponent={<NoConversations />}
        ListFooterComponent={<HomeFoot />}
        contentContainerStyle={{ paddingBottom: getFloatingTabBarContentInset(bottom) }}
        showsVerticalScrollIndicator={false}
        // Whoever is at the top stays there when something new comes in above.
        maintainVisibleContentPosition={{ disabled: true }}
      />
      <NativeImConversationContextMenu
        open={actions.menuOpen}
        items={actions.menuItems}
        onClose={actions.closeMenu}
      />
      {actions.confirmationDialog}
      <NativeImConversationPreparation
        enabled={conversations.length > 0}
        visible={useNativeImSceneFocus()}
      />
    </>
  );
}

/**
 * Stands outside the component so that its identity stays the same between renders, which the
 * memoised rows rely on. The rail and the rows share it. The id goes in as a route param, and the
 * router fills it into the path.
 */
function openLiveRoom(roomId: string): void {
  router.push({ pathname: '/im/live/[roomId]', params: { roomId } });
}
