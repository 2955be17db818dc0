import type { ImLiveRoomAccess } from '@/im/model/live/liveRoomAccess';

/** Whether time goes on: a pause doesn't stop it. */
export function isClockRunning({ broadcastStatus, startedAt }: ImLiveRoomAccess): boolean {
  return startedAt !== undefined && (broadcastStatus === 'live' || broadcastStatus === 'paused');
}

/** "01:02:03" since the room went on air; undefined for one that never did. */
export function elapsedTime(room: ImLiveRoomAccess, now: number): string | undefined {
  const hasEnded = room.broadcastStatus === 'ended';
  if (!hasEnded && !isClockRunning(room)) return undefined;
  const end = hasEnded ? Date.parse(room.endedAt ?? '') : now;
  const seconds = Math.max(0, Math.floor((end - Date.parse(room.startedAt ?? '')) / 1000));
  if (!Number.isFinite(seconds)) return undefined;
  const parts = [Math.floor(seconds / 3600), Math.floor((seconds % 3600) / 60), seconds % 60];
  return parts.map((part) => String(part).padStart(2, '0')).join(':');
}
