import { LIVE_VIDEO_SLOTS_FULL, LIVE_VIDEO_TRACK_LIMIT } from '@/im/rtc/media/liveLimits';
import type { NativeLiveRoomEntry } from './liveEntry';

/** The media server refuses without a reason. Where all cameras are taken, that is the one. */
export function explainCameraRefusal(
  error: unknown,
  { peers }: Pick<NativeLiveRoomEntry, 'peers'>,
): unknown {
  const isRefused = error instanceof Error && error.message === 'RTC_OPERATION_REJECTED';
  const cameras = peers.filter(({ local, video }) => !local && video).length;
  return isRefused && cameras >= LIVE_VIDEO_TRACK_LIMIT ? new Error(LIVE_VIDEO_SLOTS_FULL) : error;
}
