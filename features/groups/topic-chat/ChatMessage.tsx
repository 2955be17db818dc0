/*
 * Draws one message in the chat appearance: an optional date line, the sender's avatar, and a
 * column with name and titles, bubble, time and delivery mark. The kind of the message decides the
 * shape first: a removed one becomes a centred notice without avatar or time, the others get the
 * full row. A long press on either shape leads to the same actions callback, and a press on the
 * avatar to the profile callback. What is shown comes from the props, the theme, the language and
 * the window.
 */
import '@/ui/i18n/messages/messageRows';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useLanguage, useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { rgbaFromHex } from '@/ui/theme/rgb';
import { useBrandTokens, useTextTokens, useThemeTokenMode } from '@/ui/theme/themeContext';
import { Pressable } from '@/ui/toolkit/Pressable';
import { imMessageLayoutStyles } from '../../chat-kit/imMessageGeometry';
import { GroupTitleBadges } from '../../messaging-kit/GroupTitleBadges';
import { ImAvatar } from '../../messaging-kit/ImAvatar';
import { DeliveryMark } from './DeliveryMark';
import { MessageBody } from './MessageBody';
import { MessageTranslation } from './MessageTranslation';
import { communityMessageKind } from './messageKind';
import type { MessageRowProps } from './messageRowTypes';
import { clockLabel } from './messageTimes';

/**
 * Notice and bubble wait equally long, in milliseconds, before a touch counts as a long press.
 */
const LONG_PRESS_MS = 420;

/** A bubble beside its sender, the user's own on the right. */
export function ChatMessage(props: MessageRowProps) {
  const { message, isOwn, senderName, groupTitles, quote, disabled, actions } = props;
  const t = useT();
  const language = useLanguage();
  // Read for the title badges, which get two fifths of the window but at most 140: a width of 320
  // gives 128, and from 350 on the cap holds.
  const window = useWindowDimensions();
  const { primaryBorder, cancelSurface } = useBrandTokens();
  const text = useTextTokens();
  const isDark = useThemeTokenMode() === 'dark';
  const kind = communityMessageKind(message);
  // Goes to MessageBody as well as to the Pressable around it, so that content with touch handling
  // of its own can open the same actions.
  const openActions = () => actions.openActions(message);

  // An empty label counts as none. The element is built before the shapes part because both begin
  // with it.
  const date = props.dateLabel ? (
    <Text size="xs" className="py-[8px] text-center text-fg-muted">
      {props.dateLabel}
    </Text>
  ) : null;
  // The hooks above must stay ahead of this return: React needs the same ones in each drawing, and
  // a message can become a removed one while its row is mounted. A recalled message can still be
  // pressed for its actions, one with deleted set can't.
  if (kind === 'removed') {
    return (
      <View>
        {date}
        <Pressable
          accessibilityRole="text"
          disabled={disabled || message.deleted === true}
          delayLongPress={LONG_PRESS_MS}
          className="items-center px-[12px] py-[6px]"
          onLongPress={openActions}
        >
          <MessageBody message={message} onLongPress={openActions} />
        </Pressable>
      </View>
    );
  }

  // The user's own bubble is the brand border colour thinned to 0.24 on a dark theme and 0.16 on a
  // light one. Others take cancelSurface on dark and a tenth of the text colour on light. A red
  // packet goes without this fill.
  const surface = isOwn
    ? rgbaFromHex(primaryBorder, isDark ? 0.24 : 0.16)
    : isDark
      ? cancelSurface
      : rgbaFromHex(text.primary, 0.1);
  // Null for the user's own messages, yet the line above the bubble still appears for them when
  // there are group titles.
  const sender = isOwn ? null : (
    <Text numberOfLines={1} style={[imMessageLayoutStyles.senderName, { color: text.muted }]}>
      {senderName}
    </Text>
  );
  // The bubble offers its actions as an accessibility action too, for those who can't make a long
  // press.
  return (
    <View>
      {date}
      <View style={[styles.row, isOwn && styles.mirrored]}>
        <Pressable
          accessibilityLabel={t('social.messageOpenProfile', { name: senderName })}
          disabled={disabled || !props.hasProfiles}
          onPress={() => actions.openProfile(message)}
        >
          <ImAvatar
            userId={message.senderId}
            kind="user"
            uri={props.senderPortraitUri}
            name={senderName}
            size={34}
            borderRadius={11}
          />
        </Pressable>
        <View style={[styles.column, isOwn && styles.ownColumn]}>
          {sender || groupTitles ? (
            <View style={styles.sender}>
              {sender}
              <GroupTitleBadges titles={groupTitles} maxWidth={Math.min(140, window.width * 0.4)} />
            </View>
          ) : null}
          <Pressable
            accessibilityRole="text"
            accessibilityActions={[{ name: 'showActions', label: t('community.messages.actions') }]}
            disabled={disabled}
            delayLongPress={LONG_PRESS_MS}
            style={[
              styles.bubble,
              kind === 'image' && styles.image,
              kind !== 'redPacket' && { backgroundColor: surface },
            ]}
            onAccessibilityAction={openActions}
            onLongPress={openActions}
          >
            {quote === undefined ? null : (
              <View style={[styles.quote, { borderLeftColor: text.muted }]}>
                <Text size="sm" numberOfLines={2} className="text-fg-secondary">
                  {quote}
                </Text>
              </View>
            )}
            <MessageBody message={message} onLongPress={openActions} />
            <MessageTranslation {...props} />
          </Pressable>
          <View style={styles.foot}>
            <Text style={[styles.time, { color: text.muted }]}>
              {clockLabel(message.sentAt, language)}
            </Text>
            {isOwn ? <DeliveryMark status={message.deliveryStatus} /> : null}
          </View>
        </View>
      </View>
    </View>
  );
}

/**
 * Later entries in a style array win, so mirrored and ownColumn name only what differs from row
 * and column. Reversing the row moves the avatar to the right while the elements keep their order.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'flex-start', gap: 10, paddingVertical: 6 },
  mirrored: { flexDirection: 'row-reverse' },
  column: { flexShrink: 1, maxWidth: '80%', alignItems: 'flex-start', gap: 4 },
  ownColumn: { alignItems: 'flex-end' },
  sender: { maxWidth: '100%', flexDirection: 'row', alignItems: 'center', gap: 4 },
  bubble: { maxWidth: '100%', borderRadius: 10, paddingHorizontal: 12, paddingVertical: 10 },
  image: { padding: 4 },
  quote: { marginBottom: 4, borderLeftWidth: 2, paddingLeft: 8 },
  foot: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  time: { fontSize: 10, lineHeight: 14 },
});
