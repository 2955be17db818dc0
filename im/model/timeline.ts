import { NATIVE_IM_HISTORY_PAGE_SIZE } from './messageBudget';
import { calendarDay, isNativeImMessageTime } from './messageTime';
import type { NativeImMessage } from './nativeImMessage';
import { isGroupJoinNotice } from './unreadCounts';

const LABEL_GAP = 300_000;
const FOLD_WINDOW = 7_200_000;

/** One row of a chat. */
export interface NativeImTimelineItem {
  readonly message: NativeImMessage;
  /** Whether the time stands above the row. */
  readonly showTime: boolean;
  /** The notices of joined members that this row stands for, its own first. */
  readonly joinNotices?: readonly NativeImMessage[];
}

interface Moment {
  readonly time: number;
  readonly day: number;
}

interface Fold {
  readonly targetId: string;
  readonly startTime: number;
  readonly notices: NativeImMessage[];
}

/** The rows of a chat, oldest first. Folded, members who joined soon after each other share one. */
export function buildNativeImTimeline(
  messages: readonly NativeImMessage[],
  { foldJoinNotices = false } = {},
): readonly NativeImTimelineItem[] {
  const rows: NativeImTimelineItem[] = [];
  let fold: Fold | undefined;
  let last: Moment | undefined;
  for (const message of messages) {
    const { conversationKind, targetId, sentTime, recalled } = message;
    if (conversationKind !== 'group' || targetId !== fold?.targetId) fold = undefined;
    if (recalled === 'hidden') continue;
    const moment = readMoment(sentTime);
    const showTime = moment !== undefined && needsLabel(moment, last);
    last = moment ?? last;
    if (!foldJoinNotices || !moment || !isGroupJoinNotice(message)) {
      rows.push({ message, showTime });
    } else if (fold && isWithin(fold, sentTime)) {
      fold.notices.push(message);
    } else {
      fold = { targetId, startTime: sentTime, notices: [message] };
      rows.push({ message, showTime, joinNotices: fold.notices });
    }
  }
  return rows;
}

function readMoment(time: number): Moment | undefined {
  return isNativeImMessageTime(time) ? { time, day: calendarDay(time) } : undefined;
}

function needsLabel({ time, day }: Moment, last: Moment | undefined): boolean {
  return !last || time - last.time >= LABEL_GAP || day !== last.day;
}

function isWithin({ startTime }: Fold, time: number): boolean {
  return time >= startTime && time - startTime <= FOLD_WINDOW;
}

interface KnownTimelines {
  readonly zone: string;
  readonly folded?: readonly NativeImTimelineItem[];
  readonly normal?: readonly NativeImTimelineItem[];
}

const knownTimelines = new WeakMap<readonly NativeImMessage[], KnownTimelines>();

/** The same timeline for the same list, until the device's time zone changes. */
export function readNativeImTimeline(
  messages: readonly NativeImMessage[],
  foldJoinNotices: boolean,
  zone: string,
): readonly NativeImTimelineItem[] {
  const known = knownTimelines.get(messages);
  const current = known?.zone === zone ? known : { zone };
  const variant = foldJoinNotices ? 'folded' : 'normal';
  const timeline = current[variant] ?? buildNativeImTimeline(messages, { foldJoinNotices });
  if (!current[variant]) knownTimelines.set(messages, { ...current, [variant]: timeline });
  return timeline;
}

/** What a chat shows first: from the message where the user left it, else its latest. */
export function nativeImViewportMessageSample(
  messages: readonly NativeImMessage[],
  anchorId?: string,
): readonly NativeImMessage[] {
  const anchor = anchorId ? messages.findIndex((message) => message.id === anchorId) : -1;
  if (anchor === -1) return messages.slice(-NATIVE_IM_HISTORY_PAGE_SIZE);
  return messages.slice(anchor, anchor + NATIVE_IM_HISTORY_PAGE_SIZE);
}
