import { lookUp } from '@/api/lookUp';
import '@/ui/i18n/messages/liveBroadcast';
import { LIVE_VIDEO_SLOTS_FULL, LIVE_VIDEO_TRACK_LIMIT } from '@/im/rtc/media/liveLimits';
import { NativeImMediaBusyError } from '@/im/rtc/mediaLease';
import { messagingErrorText } from '@/im/session/messagingErrorText';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { t } from '@/ui/i18n/t';

/** Texts for what the media session raises; its codes say nothing to people. */
const KNOWN: Readonly<Record<string, MessageKey>> = {
  RTC_ROOM_NOT_JOINED: 'social.liveMediaReconnecting',
  RTC_MICROPHONE_MODERATOR_MUTED: 'social.liveMicrophoneLocked',
  RTC_CAPTURE_PERMISSION_DENIED: 'social.liveCapturePermission',
};

/** What the room's error line says of a failure of its media. */
export function liveFailureText(error: unknown, fallback: MessageKey): string {
  if (error instanceof NativeImMediaBusyError) return t('social.liveMediaBusy');
  const code = error instanceof Error ? error.message : '';
  if (code === LIVE_VIDEO_SLOTS_FULL) {
    return t('social.liveVideoSlotsFull', { limit: LIVE_VIDEO_TRACK_LIMIT });
  }
  return messagingErrorText(error, lookUp(KNOWN, code) ?? fallback);
}
