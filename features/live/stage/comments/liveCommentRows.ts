import '@/ui/i18n/messages/liveDirectory';
import { personName } from '@/im/model/personName';
import type { LiveComment } from '@/im/transport/liveChatrooms';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import type { LiveProfiles } from '../liveSeat';

/** So long may everybody be silent before the time is told again. */
const SILENCE_MS = 300_000;
const MOST_OVER_VIDEO = 40;

export interface LiveCommentRow {
  readonly comment: LiveComment;
  readonly showsTime: boolean;
}

/** Over pictures only the newest, without times. */
export function liveCommentRows(
  comments: readonly LiveComment[],
  presentation: 'audio' | 'video',
): readonly LiveCommentRow[] {
  if (presentation === 'video') {
    return comments.slice(-MOST_OVER_VIDEO).map((comment) => ({ comment, showsTime: false }));
  }
  return comments.map((comment, index) => {
    const previous = comments[index - 1];
    return { comment, showsTime: !previous || comment.sentAt - previous.sentAt > SILENCE_MS };
  });
}

/** Undefined for the room's robot, which has a name in each language. */
export function liveCommentName(
  { robot, senderUserId }: LiveComment,
  profiles: LiveProfiles,
): string | undefined {
  if (robot) return undefined;
  return personName(profiles.get(senderUserId)) || senderUserId.slice(0, 8);
}

/** What an empty list says. */
export function emptyCommentsText(status: string, streamPaused: boolean): MessageKey {
  if (status === 'joining') return 'social.liveConnectingShort';
  if (streamPaused) return 'social.livePaused';
  return status === 'waiting' ? 'social.liveRoomReady' : 'social.liveChatWelcome';
}
