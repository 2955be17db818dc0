import '@/ui/i18n/messages/messagingChat';
import '@/ui/i18n/messages/messagingKit';
import CircleAlert from 'lucide-react-native/icons/circle-alert';
import { memo } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { nativeImCallSummaryDisplaySender } from '@/im/model/conversationRow';
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import { useNativeImSelector } from '@/im/session/useNativeIm';
import { useScopedState } from '@/im/session/useScopedState';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { MIN_TOUCH_TARGET_SIZE } from '@/ui/theme/layout';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { ImAvatar } from '../messaging-kit/ImAvatar';
import type { ImMessageReaction } from './actions/reactionSummaries';
import type { NativeImChatMessageActions } from './chatMessageActions';
import { getImMessageMediaKind } from './getImMessageMediaKind';
import { ImMessageMedia } from './ImMessageMedia';
import { describeMessageSender } from './messageSender';
import { hasCard, MessageCard } from './row/MessageCard';
import { MessageText } from './row/MessageText';
import { NativeImMarudoPurchaseCard } from './row/NativeImMarudoPurchaseCard';
import { openCard } from './row/openCard';
import { ReactionChips } from './row/ReactionChips';
import { ReplyQuote } from './row/ReplyQuote';

interface NativeImChatMessageRowProps {
  item: NativeImMessage;
  currentUserId: string;
  formatExactTime: (time: number) => string;
  linksEnabled: boolean;
  reactions: readonly ImMessageReaction[];
  actions: NativeImChatMessageActions;
}

const AVATAR_SIZE = 32;

/** One message of a chat. A tap on it tells when it was sent. */
export const NativeImChatMessageRow = memo(function NativeImChatMessageRow(
  props: NativeImChatMessageRowProps,
) {
  const { item, currentUserId, actions } = props;
  const t = useT();
  const { actionSurface, errorAccent, welcomeRecommendedFrom } = useBrandTokens();
  const { muted } = useTextTokens();
  const { width } = useWindowDimensions();
  const senderId = nativeImCallSummaryDisplaySender(item);
  const profile = useNativeImSelector((state) => state.profiles.get(senderId));
  // A list uses a row again for another message.
  const [isTimeShown, setTimeShown] = useScopedState(item.id, false);

  const { marudoPurchase } = item;
  if (marudoPurchase && !item.recalled) {
    return <NativeImMarudoPurchaseCard announcement={marudoPurchase} />;
  }
  if (item.system || item.recalled) {
    const text = item.recalled ? t('social.messageRecalled') : item.text;
    return <Text style={[styles.notice, { color: muted }]}>{text}</Text>;
  }
  const isOwn = senderId === currentUserId;
  const sender = describeMessageSender(item, profile);
  const mediaKind = getImMessageMediaKind(item);
  // These say all by themselves.
  const isMediaAlone = mediaKind === 'image' || mediaKind === 'voice';
  const isSending = item.delivery === 'sending';
  const time = isTimeShown ? props.formatExactTime(item.sentTime) : '';
  return (
    <View style={[styles.row, isOwn && styles.own]}>
      <ImAvatar
        userId={senderId}
        kind="user"
        uri={sender.portraitUri}
        name={sender.name}
        fallbackAddress={sender.address}
        size={AVATAR_SIZE}
      />
      <View style={[styles.body, isOwn && styles.ownBody]}>
        {item.conversationKind === 'group' && !isOwn ? (
          <Text numberOfLines={1} style={[styles.detail, { color: muted }]}>
            {sender.name}
          </Text>
        ) : null}
        <View style={[styles.bubbleLine, isOwn && styles.own]}>
          <Pressable
            accessibilityRole="text"
            style={[
              styles.bubble,
              { backgroundColor: isOwn ? welcomeRecommendedFrom : actionSurface },
            ]}
            onPress={() => openCard(item) || setTimeShown((isShown) => !isShown)}
            onLongPress={() => actions.longPress(item)}
          >
            {item.reply ? <ReplyQuote text={item.reply.text} /> : null}
            <ImMessageMedia
              message={item}
              maxWidth={Math.max(1, (width - 24) * 0.8 - 24)}
              onLongPress={() => actions.longPress(item)}
            />
            {hasCard(item) ? <MessageCard message={item} /> : null}
            {hasCard(item) || isMediaAlone ? null : (
              <MessageText
                message={item}
                currentUserId={currentUserId}
                onOpenLink={props.linksEnabled ? actions.openLink : undefined}
              />
            )}
          </Pressable>
          {item.delivery === 'failed' ? (
            <Pressable
              accessibilityLabel={t('social.messageFailedActions')}
              style={styles.failed}
              onPress={() => actions.longPress(item)}
            >
              <Icon as={CircleAlert} size={20} color={errorAccent} />
            </Pressable>
          ) : null}
        </View>
        {props.reactions.length > 0 ? (
          <ReactionChips
            reactions={props.reactions}
            isOwn={isOwn}
            onReact={(id) => actions.react(item, id)}
          />
        ) : null}
        {isSending || time ? (
          <Text style={[styles.detail, { color: muted }]}>
            {isSending ? t('social.messageSending') : time}
          </Text>
        ) : null}
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'flex-start', gap: 8, paddingVertical: 6 },
  own: { flexDirection: 'row-reverse' },
  body: { flexShrink: 1, maxWidth: '80%', alignItems: 'flex-start', gap: 2 },
  ownBody: { alignItems: 'flex-end' },
  bubbleLine: { maxWidth: '100%', flexDirection: 'row', alignItems: 'center' },
  bubble: { flexShrink: 1, borderRadius: 14, paddingHorizontal: 12, paddingVertical: 8 },
  detail: { fontSize: 11, lineHeight: 16 },
  notice: {
    alignSelf: 'center',
    maxWidth: '90%',
    paddingVertical: 6,
    fontSize: 12,
    lineHeight: 18,
    textAlign: 'center',
  },
  failed: {
    width: MIN_TOUCH_TARGET_SIZE,
    minHeight: MIN_TOUCH_TARGET_SIZE,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
