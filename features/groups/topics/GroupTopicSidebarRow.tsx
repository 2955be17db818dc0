/*
 * Draws one topic as a row with its avatar, title, audience, pin and unread badge, and passes its
 * id to onSelect when pressed. It also works without a topic: the id and title come as separate
 * props, and a fixed look stands in for the avatar. Selection and pinning are decided by the
 * parent.
 */
import '@/ui/i18n/messages/groupTopicLists';
import '@/ui/i18n/messages/tabs';
import Pin from 'lucide-react-native/icons/pin';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import type { GroupTopic } from '@/im/model/groups/groupTopics';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { GroupTopicAudience } from '../../chat-kit/GroupTopicAudience';
import { GroupTopicAvatar } from '../../chat-kit/GroupTopicAvatar';
import { ImUnreadBadge } from '../../messaging-kit/ImUnreadBadge';
import { isTopicUnread } from './sidebarTopics';

interface GroupTopicSidebarRowProps {
  id: string;
  title: string;
  /** Left out until the list is read. */
  topic?: GroupTopic;
  /** Under a heading. */
  nested: boolean;
  selected: boolean;
  pinned: boolean;
  onSelect: (topicId: string) => void;
}

/**
 * Compares props by identity, so a stable onSelect and unchanged topic objects spare the other
 * rows a redraw when the selection moves.
 */
export const GroupTopicSidebarRow = memo(function GroupTopicSidebarRow(
  props: GroupTopicSidebarRowProps,
) {
  const { id, title, topic, nested, selected, pinned, onSelect } = props;
  const t = useT();
  const { primaryBorder, actionSurface } = useBrandTokens();
  const { primary, secondary } = useTextTokens();
  // Without a topic nothing is known to be unread, so neither badge nor spoken hint appears.
  const isUnread = topic !== undefined && isTopicUnread(topic);
  const unreadKey = topic?.unreadUnknown ? 'groupTopics.unreadUnknown' : 'groupTopics.unread';
  // Parts that do not apply are empty strings and are filtered out before joining, so no stray
  // commas are read aloud.
  const label = [title, pinned ? t('groupTopics.pinnedForMe') : '', isUnread ? t(unreadKey) : ''];
  // A topic with 5 unread messages gives a badge with 5. If the number is unknown, or the topic is
  // unread with a count of 0, the result is 0 and the badge is drawn as unknown.
  const count = topic?.unreadUnknown ? 0 : (topic?.unreadCount ?? 0);
  // Selected and unread rows share the strong text; only the selected one also gets the coloured
  // edge and surface.
  const isStrong = selected || isUnread;
  return (
    <Pressable
      accessibilityLabel={label.filter(Boolean).join(', ')}
      accessibilityHint={topic?.canJoin ? t('groupTopics.joinToRead') : undefined}
      accessibilityState={{ selected }}
      className="active:opacity-70"
      style={[
        styles.row,
        { paddingLeft: nested ? 25 : 12 },
        selected && { borderLeftColor: primaryBorder, backgroundColor: actionSurface },
      ]}
      onPress={() => onSelect(id)}
    >
      <View style={styles.avatar}>
        <GroupTopicAvatar topic={topic ?? GENERAL_LOOK} size={AVATAR} />
      </View>
      <View style={styles.texts}>
        <Text
          numberOfLines={2}
          style={{
            color: isStrong ? primaryBorder : primary,
            fontWeight: isStrong ? '600' : '500',
          }}
        >
          {title}
        </Text>
        {topic ? <GroupTopicAudience topic={topic} /> : null}
      </View>
      {pinned ? <Icon as={Pin} size={14} color={secondary} /> : null}
      {isUnread ? <ImUnreadBadge count={count} unknown={count === 0} /> : null}
    </Pressable>
  );
});

/**
 * Standing below the component is no hindrance, as it is read only when a row is drawn, after the
 * module has run.
 */
const AVATAR = 28;
/** Until the list is read, only the group's own chat stands there. */
const GENERAL_LOOK = {
  title: '',
  legacyDefault: true,
  template: 'discussion',
  access: { read: { mode: 'members' } },
  canRead: true,
} as const;

/**
 * The left border is there in each row, transparent until selected, so selecting changes a colour
 * and does not shift the text. The content starts at 3 + 12 = 15, or at 3 + 25 = 28 when nested.
 */
const styles = StyleSheet.create({
  row: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingRight: 12,
    paddingVertical: 6,
    borderLeftWidth: 3,
    borderLeftColor: 'transparent',
  },
  avatar: { width: AVATAR, alignItems: 'center' },
  texts: { flex: 1, minWidth: 0 },
});
