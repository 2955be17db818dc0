/*
 * Gives a component the current time, renewed each second as long as the member's mute has a known
 * end.
 */
import { useEffect, useState } from 'react';
import type { GroupMemberRecord } from '@/im/model/groups/memberPermissions';
import { groupMemberMuteStatus } from '@/im/model/groups/memberPermissions';
import { clock } from '@/platform/clock/clock';

const TICK_MS = 1000;

/** The time; it goes on while a mute of the member runs out. */
export function useMuteClock(member: GroupMemberRecord | undefined): number {
  const [now, setNow] = useState(clock.now);
  const until = groupMemberMuteStatus(member, now)?.until ?? null;
  useEffect(() => {
    // No timer runs without an end to wait for.
    if (until === null) return;
    const tick = () => setNow(clock.now());
    // The time stood still while there was no timer, so it is brought up to date before the first
    // second is over.
    tick();
    const timer = setInterval(tick, TICK_MS);
    return () => clearInterval(timer);
  }, [until]);
  return now;
}
