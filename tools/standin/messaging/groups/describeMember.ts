/*
 * Turns a group membership into the object that clients get, leaving out the keys that don't apply
 * to the member.
 */
import { describePerson } from '../people/describePerson';
import type { GroupMember } from './Group';

export function describeMember(member: GroupMember, now: number) {
  const { person, role, capabilities, mutedUntil, muteMinutes, titles, joinedAt } = member;
  const { groupNickname } = member.preferences;
  // A mute lapses by itself once now reaches mutedUntil. Infinity shows as muted without a date,
  // since toISOString would throw on it.
  const muted = mutedUntil > now;
  return {
    ...describePerson(person),
    ...(groupNickname && { groupNickname }),
    role,
    ...(role === 'admin' && { adminCapabilities: capabilities }),
    muted,
    ...(muted &&
      mutedUntil !== Infinity && {
        mutedUntil: new Date(mutedUntil).toISOString(),
        muteDurationMinutes: muteMinutes,
      }),
    catalogTitles: titles,
    joinedAt: new Date(joinedAt).toISOString(),
  };
}
