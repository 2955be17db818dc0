import type { ImLiveRoomHost } from '@/im/model/live/liveSpeakers';
import { listImLiveRoomHosts } from '@/im/requests/live/microphones';
import { clock } from '@/platform/clock/clock';

/** Seats and microphone queue ask at nearly the same moment. */
const SHARED_MS = 2500;

interface HostRead {
  readonly roomId: string;
  readonly startedAt: number;
  readonly hosts: Promise<readonly ImLiveRoomHost[]>;
}

let latest: HostRead | null = null;

/** Who holds a seat. Takes a reading that has just begun; `isFresh` begins one of its own. */
export function readLiveHosts(roomId: string, isFresh = false): HostRead['hosts'] {
  const now = clock.now();
  const age = latest?.roomId === roomId ? now - latest.startedAt : Number.POSITIVE_INFINITY;
  if (latest && !isFresh && age >= 0 && age < SHARED_MS) return latest.hosts;
  const read = { roomId, startedAt: now, hosts: listImLiveRoomHosts(roomId) };
  latest = read;
  read.hosts.catch(() => {
    if (latest === read) latest = null;
  });
  return read.hosts;
}
