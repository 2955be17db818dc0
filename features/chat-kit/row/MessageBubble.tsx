/*
 * Draws the bubble and picks what goes into it: a card, media, a call, or a text, with a mention
 * label, a quote and a translation around them where there are any. The look comes from the item,
 * its side and the sender's shop appearance. The outer Pressable has one tap, which opens a card
 * if there is one and otherwise toggles the exact time.
 */
import { StyleSheet, View } from 'react-native';
import { nativeImMessageMentionKind } from '@/im/model/unreadCounts';
import { useShopAppearance } from '@/im/session/money/useShopAppearance';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Pressable } from '@/ui/toolkit/Pressable';
import { getImMessageMediaKind } from '../getImMessageMediaKind';
import { ImMessageMedia } from '../ImMessageMedia';
import { InlineMessageTranslation } from '../InlineMessageTranslation';
import { imMessageLayoutStyles } from '../imMessageGeometry';
import { LONG_PRESS_MS } from '../media/message/mediaSizes';
import { bubblePress } from './bubblePress';
import { CallSummary } from './CallSummary';
import { type ExactTime, exactTimeHint } from './exactTime';
import { hasCard, MessageCard } from './MessageCard';
import { MessageText } from './MessageText';
import { ReplyQuote } from './ReplyQuote';
import type { ImMessageRowProps } from './types';
import { useBubbleLook } from './useBubbleLook';

interface MessageBubbleProps extends ImMessageRowProps {
  /** Of whose it counts as. */
  senderId: string;
  isOwn: boolean;
  maxWidth: number;
  exactTime: ExactTime;
}

/**
 * The mention kind is used directly as the key, so each kind that can be returned needs a label
 * here.
 */
const MENTION_LABELS = {
  me: 'social.groupMentionMeLabel',
  all: 'social.groupMentionAllLabel',
} as const;
/** Between a bubble's edge and what it holds. */
const INSETS = { image: 4, voice: 10, other: 12 } as const;

export function MessageBubble(props: MessageBubbleProps) {
  const { item, senderId, currentUserId, isOwn, maxWidth, exactTime, translation } = props;
  const { system, reply, callSummary, redPacket } = item;
  const t = useT();
  const { primaryBorder, cancelText } = useBrandTokens();
  // Looked up by the display sender, not the current user. Its bubble feeds the colours, and its
  // cover goes to the red packet card.
  const appearance = useShopAppearance(senderId);
  const { surface, textColor, quoteColor } = useBubbleLook(item, isOwn, appearance.bubble);
  const mediaKind = getImMessageMediaKind(item);
  const isImage = mediaKind === 'image';
  // Its one button is all that there is to reach.
  const isOnlyButton = isImage || mediaKind === 'voice';
  // These say all by themselves.
  const isTextless = hasCard(item) || isOnlyButton || callSummary;
  // Taken from the width on both sides before media is measured: a voice message in a bubble of
  // 280 gets 280 - 2 * 10 = 260. The result is held at 1 or more, so a very narrow bubble never
  // passes on zero or less.
  const inset = INSETS[isOnlyButton ? mediaKind : 'other'];
  const mention = nativeImMessageMentionKind(item, currentUserId);
  // When this is set, its open replaces the time toggle and its label is read out. The time hint
  // is then dropped, since a tap would no longer do what it says.
  const card = bubblePress(item, props, t);
  const hint = exactTimeHint(exactTime);
  // The order of the styles matters: the red packet's comes after the inset and the surface so
  // that it can clear both. The translation is keyed by the message id, so a reused row starts it
  // afresh for another message.
  return (
    <Pressable
      accessible={!isOnlyButton}
      tabIndex={isOnlyButton ? -1 : 0}
      accessibilityRole={card ? 'button' : 'text'}
      accessibilityLabel={card?.label}
      accessibilityHint={card ? undefined : hint && t(hint)}
      aria-expanded={exactTime.text !== ''}
      delayLongPress={LONG_PRESS_MS}
      style={[
        imMessageLayoutStyles.bubble,
        { maxWidth, paddingHorizontal: inset, backgroundColor: surface },
        isImage && styles.image,
        redPacket && styles.redPacket,
        mention && { borderWidth: 1, borderColor: primaryBorder },
      ]}
      onPress={card?.open ?? exactTime.onToggle}
      onLongPress={system ? undefined : props.onLongPress}
    >
      {isImage || redPacket ? null : (
        <View
          style={[
            imMessageLayoutStyles.bubbleTail,
            isOwn ? styles.ownTail : imMessageLayoutStyles.bubbleTailIncoming,
            isOwn ? { borderLeftColor: surface } : { borderRightColor: surface },
          ]}
        />
      )}
      <MessageCard message={item} coverKey={appearance.cover} />
      {mention ? (
        <Text size="xs" style={{ color: cancelText }}>
          {t(MENTION_LABELS[mention])}
        </Text>
      ) : null}
      <ImMessageMedia
        message={item}
        maxWidth={Math.max(1, maxWidth - 2 * inset)}
        onLongPress={props.onLongPress}
      />
      {reply ? <ReplyQuote text={reply.text} color={quoteColor} /> : null}
      {callSummary ? (
        <CallSummary summary={callSummary} currentUserId={currentUserId} color={textColor} />
      ) : null}
      {isTextless ? null : (
        <MessageText
          message={item}
          color={textColor}
          onOpenLink={props.linksEnabled ? props.onOpenLink : undefined}
        />
      )}
      {translation ? (
        <InlineMessageTranslation key={item.id} {...translation} color={textColor} />
      ) : null}
    </Pressable>
  );
}

/**
 * An image gets the same 4 above and below as at its sides, which makes an even frame. The own
 * tail sits 6 outside the right edge, the same as its border width.
 */
const styles = StyleSheet.create({
  image: { paddingVertical: INSETS.image },
  redPacket: { backgroundColor: 'transparent', paddingHorizontal: 0, paddingVertical: 0 },
  ownTail: { right: -6, borderLeftWidth: 6 },
});
