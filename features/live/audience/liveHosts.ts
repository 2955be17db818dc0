import type { ImLiveRoomHost } from '@/im/model/live/liveSpeakers';
import { listImLiveRoomHosts } from '@/im/requests/live/microphones';
import { getImSessionUserId } from '@/im/transport/engine';
import { clock } from '@/platform/clock/clock';

/** Seats and microphone queue ask at nearly the same moment. */
const SHARED_MS = 2500;

interface HostRead {
  /** Each user may do other things to a seat. */
  readonly userId: string | null;
  readonly roomId: string;
  readonly startedAt: number;
  readonly hosts: Promise<readonly ImLiveRoomHost[]>;
}

let latest: HostRead | null = null;

/** Who holds a seat. Takes a reading that has just begun; `isFresh` begins one of its own. */
export function readLiveHosts(roomId: string, isFresh = false): HostRead['hosts'] {
  const now = clock.now();
  const userId = getImSessionUserId();
  const isSame = latest?.roomId === roomId && latest.userId === userId;
  const age = now - (latest?.startedAt ?? 0);
  if (latest && isSame && !isFresh && age >= 0 && age < SHARED_MS) return latest.hosts;
  const read = { userId, roomId, startedAt: now, hosts: listImLiveRoomHosts(roomId) };
  latest = read;
  read.hosts.catch(() => {
    if (latest === read) latest = null;
  });
  return read.hosts;
}
