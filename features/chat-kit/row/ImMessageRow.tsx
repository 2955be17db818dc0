/*
 * Chooses between nothing, a notice, a hidden attachment and a bubble for one message, and keeps
 * whether its exact time is shown.
 */
import '@/ui/i18n/messages/messageCards';
import '@/ui/i18n/messages/messageRows';
import { useRecyclingState } from '@shopify/flash-list';
import { memo } from 'react';
import { isNativeImMessageTime } from '@/im/model/messageTime';
import { getImMessageMediaKind } from '../getImMessageMediaKind';
import { BubbleRow } from './BubbleRow';
import { HiddenAttachmentRow } from './HiddenAttachmentRow';
import { hasCard } from './MessageCard';
import { NoticeRow } from './NoticeRow';
import type { ImMessageRowProps } from './types';

/** One message in the form that fits it. A tap on it tells when it was sent. */
export const ImMessageRow = memo(function ImMessageRow(props: ImMessageRowProps) {
  const { item, formatExactTime, attachmentsEnabled } = props;
  const { id, recalled, system, callSummary, sentTime } = item;
  // The list reuses mounted rows for other messages. The state goes back to false when the id or
  // the recall changes, or an open time would carry over to the next message.
  const [isExpanded, setExpanded] = useRecyclingState(false, [id, recalled]);
  if (recalled === 'hidden') return null;

  // Without a valid time there is no toggle either, so the row offers no tap for it.
  const hasTime = isNativeImMessageTime(sentTime);
  const exactTime = {
    text: isExpanded && hasTime ? formatExactTime(sentTime) : '',
    onToggle: hasTime ? () => setExpanded((isShown) => !isShown) : undefined,
  };
  // A system call that wasn't recalled goes on to the bubble.
  if (system && (recalled || !callSummary)) return <NoticeRow {...props} exactTime={exactTime} />;
  if (!attachmentsEnabled && (hasCard(item) || getImMessageMediaKind(item))) {
    return <HiddenAttachmentRow onLongPress={props.onLongPress} />;
  }
  return <BubbleRow {...props} exactTime={exactTime} />;
});
