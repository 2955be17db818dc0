/*
 * Turns a group's send restriction into one translated sentence. Kinds that can carry a time have
 * their own case in the switch; the others are looked up in a table of message keys.
 */
import '@/ui/i18n/messages/groupAccess';
import type { NativeImTimeFormatter } from '@/im/model/timeFormatter';
import { formatGroupMuteTime } from '@/im/session/groups/muteSchedule';
import type { Translate } from '@/ui/i18n/t';
import type { GroupSendRestriction } from '../../chat-kit/useNativeImGroupChatInfo';

/**
 * A new kind that has no case of its own in the switch needs an entry here, or the default branch
 * finds no key for it.
 */
const KEYS = {
  unavailable: 'social.groupWriteUnavailable',
  verifying: 'social.groupWriteVerifying',
  groupMuted: 'social.groupWriteAllMuted',
  adminsOnly: 'social.groupWriteAdminsOnly',
  readOnly: 'social.groupWriteOff',
  checkFailed: 'social.groupWriteCheckFailed',
} as const;

/** Tells the user why they can't write, and until when. */
export function describeSendRestriction(
  restriction: GroupSendRestriction,
  t: Translate,
  formatTime: NativeImTimeFormatter['exact'],
): string {
  switch (restriction.kind) {
    case 'scheduled': {
      const { endMinute, endsTomorrow } = restriction;
      const key = endsTomorrow
        ? 'social.groupWriteScheduledTomorrow'
        : 'social.groupWriteScheduled';
      return t(key, { time: formatGroupMuteTime(endMinute) });
    }
    case 'memberMuted':
      // A mute without an end gets the text that names no time. Only undefined counts as endless.
      return restriction.until === undefined
        ? t('social.groupWriteMuted')
        : t('social.groupWriteMutedUntil', { time: formatTime(restriction.until) });
    default:
      return t(KEYS[restriction.kind]);
  }
}
