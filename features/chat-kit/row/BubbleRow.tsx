/*
 * Lays out one spoken message: the sender line on top, then the avatar beside a column that holds
 * the bubble, the failed mark, the exact time and the reactions. Whose side it stands on and how
 * wide its bubble may be are worked out once here and handed down, so the name, bubble and chips
 * agree with each other. The exact time comes from the parent as a text and a toggle; this row
 * only shows the text, while the bubble does the toggling.
 */
import CircleAlert from 'lucide-react-native/icons/circle-alert';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { nativeImCallSummaryDisplaySender } from '@/im/model/conversationRow';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import {
  FAILED_MARK_GAP,
  FAILED_MARK_WIDTH,
  imMessageBubbleMaxWidth,
  imMessageLayoutStyles,
} from '../imMessageGeometry';
import type { ExactTime } from './exactTime';
import { MessageBubble } from './MessageBubble';
import { ReactionChips } from './ReactionChips';
import { SenderAvatar } from './SenderAvatar';
import { SenderLine } from './SenderLine';
import type { ImMessageRowProps } from './types';

interface BubbleRowProps extends ImMessageRowProps {
  exactTime: ExactTime;
}

/** Between the list's edges and its rows, on both sides together. */
const LIST_INSETS = 24;

/** What somebody has said: their own stands on the right. */
export function BubbleRow(props: BubbleRowProps) {
  const { item, currentUserId, exactTime, reactions } = props;
  const { delivery, system, callSummary, outgoing } = item;
  const t = useT();
  const { errorAccent } = useBrandTokens();
  const { muted } = useTextTokens();
  const senderId = nativeImCallSummaryDisplaySender(item);
  // For a call, outgoing doesn't count: only the display sender decides the side. With
  // currentUserId 'u1', an outgoing call whose display sender is 'u2' gives false || (true &&
  // false), so it stands on the left, while any other outgoing message stands on the right.
  const isOwn = senderId === currentUserId || (outgoing && !callSummary);
  // The hook draws the row again when the window changes, so a rotation gives a new width. A
  // window of 390 leaves 390 - 24 = 366.
  const width = useWindowDimensions().width - LIST_INSETS;
  const maxWidth = imMessageBubbleMaxWidth(width, isOwn);
  // A message that is still on its way or has failed shows no chips, even if reactions were passed
  // in, and neither does a system item such as a call.
  const hasReactions = !system && delivery === 'sent' && reactions.length > 0;
  return (
    <View style={styles.row}>
      <SenderLine {...props} isOwn={isOwn} maxWidth={maxWidth} />
      <View style={[imMessageLayoutStyles.messageRow, isOwn && styles.mirrored]}>
        <SenderAvatar {...props} senderId={senderId} />
        <View style={[imMessageLayoutStyles.messageColumn, isOwn && styles.ownColumn]}>
          <View style={[styles.bubbleLine, isOwn && styles.mirrored]}>
            <MessageBubble {...props} senderId={senderId} isOwn={isOwn} maxWidth={maxWidth} />
            {delivery === 'failed' ? (
              <Pressable
                accessibilityLabel={t('social.messageFailedActions')}
                hitSlop={8}
                style={styles.failed}
                onPress={props.onLongPress}
              >
                <Icon as={CircleAlert} size={20} color={errorAccent} />
              </Pressable>
            ) : null}
          </View>
          {exactTime.text ? (
            <Text style={[styles.time, { color: muted }]}>{exactTime.text}</Text>
          ) : null}
          {hasReactions ? (
            <ReactionChips reactions={reactions} isOwn={isOwn} onReact={props.onReact} />
          ) : null}
        </View>
      </View>
    </View>
  );
}

/**
 * Own messages use row-reverse, so the children keep one order in the code and only their places
 * swap. The failed mark takes its width and least height from one constant that comes from the
 * geometry module, as does the gap beside it.
 */
const styles = StyleSheet.create({
  row: { paddingVertical: 6 },
  mirrored: { flexDirection: 'row-reverse' },
  ownColumn: { alignItems: 'flex-end' },
  bubbleLine: {
    maxWidth: '100%',
    flexDirection: 'row',
    alignItems: 'center',
    gap: FAILED_MARK_GAP,
  },
  failed: {
    width: FAILED_MARK_WIDTH,
    minHeight: FAILED_MARK_WIDTH,
    alignItems: 'center',
    justifyContent: 'center',
  },
  time: { paddingTop: 2, fontSize: 11, lineHeight: 16 },
});
