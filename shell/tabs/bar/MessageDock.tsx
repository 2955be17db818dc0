/*
 * Turns the configured messaging tabs into items for `FloatingTabBar`. Focus comes from comparing
 * each route with the given path, the badge from the unread summary, and a press goes out through
 * `useOpenTab`, so this bar needs no navigator props.
 */
import MessageCircleMore from 'lucide-react-native/icons/message-circle-more';
import UsersRound from 'lucide-react-native/icons/users-round';
import { MESSAGE_DOCK_TAB_CONFIG } from '@/im/messageDockTabs';
import { useNativeImNavigationState } from '@/im/useNativeImNavigationState';
import { useT } from '@/ui/i18n/t';
import { Center } from '@/ui/toolkit/Center';
import { Icon } from '@/ui/toolkit/Icon';
import { useOpenTab } from '../navigation/useOpenTab';
import { FloatingTabBar } from './FloatingTabBar';
import { labelWithUnread } from './labelWithUnread';
import { splitOpacity } from './splitOpacity';
import { MessageDockLiveGlyph } from './tabGlyphs';

/**
 * Keyed like `MESSAGE_DOCK_TAB_CONFIG`: a key added there needs an icon here, or the `name` passed
 * to `DockIcon` no longer fits its type.
 */
const ICONS = {
  chat: MessageCircleMore,
  contacts: UsersRound,
  live: MessageDockLiveGlyph,
};

/** The bottom bar of the messaging tabs. */
export function MessageDock({ tabPath }: { tabPath: string }) {
  const t = useT();
  const openTab = useOpenTab();
  const { unreadSummary } = useNativeImNavigationState();
  const items = MESSAGE_DOCK_TAB_CONFIG.map(({ key, titleKey, route }) => {
    const focused = route === tabPath;
    const title = t(titleKey);
    const count = unreadSummary[key];
    // Only the chat count can be open-ended. The flag goes to the spoken label as well as the
    // badge, so that both say the same.
    const isOpenEnded = key === 'chat' && unreadSummary.chatUnknown;
    return {
      key,
      title,
      accessibilityLabel: labelWithUnread(t, title, count, isOpenEnded),
      focused,
      // The offered size is ignored: `DockIcon` draws at 18 and centres the glyph in the 24 wide
      // box.
      renderIcon: ({ color }: { color: string }) => <DockIcon name={key} color={color} />,
      badge: count,
      badgeUnknown: isOpenEnded,
      onPress: () => {
        // A press on the tab in sight does nothing here.
        if (!focused) openTab(route);
      },
    };
  });
  return <FloatingTabBar items={items} />;
}

function DockIcon({ name, color }: { name: keyof typeof ICONS; color: string }) {
  // The opacity moves to the wrapper and the remaining paint goes to the icon.
  const { opacity, ...paint } = splitOpacity(color);
  return (
    <Center className="flex-1" style={{ opacity }}>
      <Icon as={ICONS[name]} size={18} strokeWidth={1.65} {...paint} />
    </Center>
  );
}
