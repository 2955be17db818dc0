/*
 * Draws one conversation of the inbox as a pressable row with avatar, title, time, preview,
 * mention and unread badge. The item supplies the state, while the optional group and profile
 * records add the picture and the official mark. The row first derives plain values from these,
 * such as the name and the unread and live states, then uses them both for what is seen and for
 * what screen readers say. Where a room is on air and the caller can open it, a second button
 * beside the row leads there.
 */
import '@/ui/i18n/messages/messageRules';
import '@/ui/i18n/messages/messagingHome';
import '@/ui/i18n/messages/messagingKit';
import '@/ui/i18n/messages/tabs';
import { memo } from 'react';
import { View } from 'react-native';
import { type ImLiveRoom, isOnAir } from '@/im/model/liveRoom';
import type { NativeImConversation } from '@/im/model/nativeImConversation';
import { isMarudoOfficialCommunityGroup } from '@/im/model/sendPolicy';
import { nativeImMessageMentionKind } from '@/im/model/unreadCounts';
import type { ImRecord } from '@/im/requests/answers';
import { nativeImConversationUnreadState } from '@/im/session/unread/unreadSummary';
import { useScopedState } from '@/im/session/useScopedState';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { Pressable } from '@/ui/toolkit/Pressable';
import { ImConversationAvatar } from '../messaging-kit/ImConversationAvatar';
import { ImUnreadBadge } from '../messaging-kit/ImUnreadBadge';
import { IM_INBOX_AVATAR_SIZE, imInboxRowStyles } from '../messaging-kit/imInboxRowStyles';
import { recordText } from '../messaging-kit/recordText';
import { ConversationTitle } from './rows/ConversationTitle';
import { conversationName } from './rows/conversationName';
import { conversationPreview } from './rows/conversationPreview';

interface ImConversationListRowProps {
  item: NativeImConversation;
  ownUserId?: string;
  /** Of the last activity. */
  timeLabel: string;
  /**
   * Its portrait comes before that of the profile, and its official flag changes the kind that is
   * drawn.
   */
  group?: ImRecord;
  profile?: ImRecord;
  /** The other person is on air. */
  isLive?: boolean;
  /**
   * May be passed for a room that is not on air, too: the row asks isOnAir before it shows or
   * opens anything.
   */
  liveRoom?: Pick<ImLiveRoom, 'id' | 'broadcastStatus'>;
  /**
   * Gets the conversation as an argument, so a list can pass one and the same function to all
   * rows, and memo can skip those whose props are unchanged.
   */
  onPressItem: (conversation: NativeImConversation) => void;
  onLongPressItem?: (conversation: NativeImConversation) => void;
  longPressHint?: string;
  onOpenLive?: (roomId: string) => void;
  /** As the user calls the other person. */
  displayName?: string;
  /** Who wrote last. */
  senderName?: string;
  /** Left out where nobody knows. */
  online?: boolean;
}

/**
 * Milliseconds that a press has to last before onLongPress is called.
 */
const LONG_PRESS_MS = 450;

export const ImConversationListRow = memo(function ImConversationListRow(
  props: ImConversationListRowProps,
) {
  const { item, ownUserId, group, profile, isLive = false, liveRoom, onOpenLive } = props;
  const t = useT();
  const { cancelSurface, pageBg, sheetBorder, accentHighlight } = useBrandTokens();
  const { muted, secondary } = useTextTokens();
  // A list uses a row again for another conversation.
  const [isPressed, setPressed] = useScopedState(item.key, false);

  const name = conversationName(props);
  // Affects the drawing only. Questions about the target, such as whether targetId is a person, go
  // on using item.kind.
  const kind = group?.official === true ? 'official' : item.kind;
  // The kind is tested first, since targetId is the id of a person in a private chat.
  const isCommunity = item.kind === 'group' && isMarudoOfficialCommunityGroup(item.targetId);
  // For screen readers only; on screen the title gets isCommunity and the plain name.
  const spokenName = isCommunity ? `${name}, ${t('social.marudoOfficialCommunity')}` : name;
  // Stays undefined unless the room is on air, so one value tells both whether there is a room to
  // enter and which one.
  const openRoom = isOnAir(liveRoom) ? liveRoom : undefined;
  // Either source is enough for the live look. With isLive alone there is no room id, so the row
  // shows the state but gets no second button.
  const isOnAirNow = isLive || openRoom !== undefined;
  const { count, unknown } = nativeImConversationUnreadState(item);
  // An unknown state counts as unread for the highlight: with a count of 0 and unknown set, the
  // time still takes the accent colour.
  const isUnread = count > 0 || unknown;
  const preview = conversationPreview(item, { ownUserId, senderName: props.senderName }, t);
  // Empty text means that there is nothing to say: filter(Boolean) drops it from the spoken value,
  // so no stray commas remain, and no mention is drawn.
  const mention = item.mentionCount > 0 ? t(mentionKey(item, ownUserId)) : '';
  const pin = item.pinned ? t('social.conversationPinned') : '';
  const hint = [isOnAirNow ? t('social.liveNow') : '', props.longPressHint].filter(Boolean);

  // Kept in a variable, as it is returned either alone or with the live button next to it. In the
  // label an unknown unread state comes before the count, so no number is read out that may be
  // wrong.
  const row = (
    <Pressable
      accessibilityLabel={
        unknown
          ? `${spokenName}, ${t('groupTopics.unreadUnknown')}`
          : count > 0
            ? t('social.conversationUnreadLabel', { name: spokenName, count })
            : spokenName
      }
      accessibilityValue={{
        text: [mention, preview, props.timeLabel, pin].filter(Boolean).join(', '),
      }}
      accessibilityHint={hint.join(' ') || undefined}
      delayLongPress={LONG_PRESS_MS}
      onPressIn={() => setPressed(true)}
      onPressOut={() => setPressed(false)}
      onPress={() => props.onPressItem(item)}
      onLongPress={() => props.onLongPressItem?.(item)}
      style={[
        imInboxRowStyles.row,
        { backgroundColor: isPressed || item.pinned ? cancelSurface : pageBg },
      ]}
    >
      <ImConversationAvatar
        userId={item.kind === 'private' ? item.targetId : undefined}
        kind={kind}
        uri={recordText(group, 'portraitUri') || recordText(profile, 'portraitUri')}
        name={name}
        fallbackAddress={recordText(profile, 'address')}
        size={IM_INBOX_AVATAR_SIZE}
        isLive={isOnAirNow}
        online={props.online}
        showIdentityBadge={false}
      />
      <View style={imInboxRowStyles.body}>
        <View style={imInboxRowStyles.line}>
          <ConversationTitle
            name={name}
            kind={kind}
            isCommunity={isCommunity}
            isPinned={item.pinned}
            isUnread={isUnread}
          />
          <Text
            numberOfLines={1}
            style={[imInboxRowStyles.time, { color: isUnread ? accentHighlight : muted }]}
          >
            {props.timeLabel}
          </Text>
        </View>
        <View style={imInboxRowStyles.line}>
          <Text numberOfLines={1} style={[imInboxRowStyles.preview, { color: secondary }]}>
            {preview}
          </Text>
          {mention ? (
            <Text
              numberOfLines={1}
              style={{ flexShrink: 0, fontSize: 10, lineHeight: 16, color: accentHighlight }}
            >
              {mention}
            </Text>
          ) : null}
          <ImUnreadBadge count={count} unknown={unknown} />
        </View>
      </View>
      <View style={[imInboxRowStyles.divider, { backgroundColor: sheetBorder }]} />
    </Pressable>
  );
  // Both the room and the handler are needed. When this changes, the root element does too, so
  // React mounts the row's views anew, while the state held by the hooks above remains.
  if (!openRoom || !onOpenLive) return row;
  // Beside the row and not in it: a button in a button is out of reach for screen readers.
  return (
    <View>
      {row}
      <Pressable
        accessibilityLabel={t('social.messageUpgradeOpenLive', { name })}
        onPress={() => onOpenLive(openRoom.id)}
        style={imInboxRowStyles.avatarArea}
      />
    </View>
  );
});

/**
 * Judges by the latest message alone. If that is missing or doesn't mention everyone, the general
 * label is used, even where an earlier message did.
 */
function mentionKey({ latest }: NativeImConversation, ownUserId = ''): MessageKey {
  const isForAll = latest && nativeImMessageMentionKind(latest, ownUserId) === 'all';
  return isForAll ? 'social.groupMentionAllLabel' : 'social.groupMentionUnreadLabel';
}
