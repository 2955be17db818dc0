/*
 * Checks what one member may do to another, and whether and how long a mute still lasts, measured
 * against a fixed time.
 */
import {
  effectiveGroupMemberMute,
  groupMemberMuteStatus,
  groupProfileMemberPermissions,
} from './memberPermissions';

const now = Date.parse('2026-01-01T12:00:00Z');

/**
 * By default the acting member holds just the content right, which lets an admin mute but not
 * remove. The stored group says member, so the rights expected of an owner or admin must come from
 * the list of members. The changes are spread last and replace whole fields.
 */
function permissions(role: string, targetRole: string, changes: object = {}, rights = ['content']) {
  return groupProfileMemberPermissions({
    // The store may not know of the newest role yet.
    group: { managed: true, role: 'member' },
    members: [
      { userId: 'me', role, adminCapabilities: rights },
      { userId: 'other', role: targetRole },
    ],
    currentUserId: 'me',
    targetUserId: 'other',
    isPlatformAdmin: false,
    ...changes,
  });
}

test.each([
  ['owner', 'admin', { canMute: true, canKick: true, canManageRole: true }],
  ['admin', 'member', { canMute: true, canKick: false, canManageRole: false }],
  ['admin', 'admin', { canMute: false, canKick: false, canManageRole: false }],
  ['member', 'member', { canMute: false, canKick: false, canManageRole: false }],
])('what an %s may do to an %s', (role, targetRole, expected) => {
  expect(permissions(role, targetRole)).toMatchObject(expected);
});

test('nobody acts on somebody who is gone, or on anybody of a group that is gone', () => {
  const nothing = { canMute: false, canKick: false };
  expect(permissions('owner', 'member', { targetUserId: 'gone' })).toMatchObject(nothing);
  expect(permissions('owner', 'member', { group: undefined })).toMatchObject(nothing);
});

test('in an official group those who run it mute even its owner, and remove nobody', () => {
  const official = { group: { managed: true, official: true } };
  // The admin holds the members right here, so a missing right can't be the reason that canKick is
  // false.
  expect(permissions('admin', 'owner', official, ['content', 'members'])).toMatchObject({
    canMute: true,
    canKick: false,
  });
});

// An end equal to now is over. 20:00:20+08:00 is 12:00:20 UTC, 20 seconds ahead, which rounds up
// to 1 minute. An end without a zone isn't used: until is null and the mute goes on, though 11:00
// would have passed if read as UTC.
test.each([
  ['over', { mutedUntil: '2026-01-01T12:00:00Z' }, null],
  ['almost over', { mutedUntil: '2026-01-01T20:00:20+08:00' }, { remainingMinutes: 1 }],
  ['without a zone', { mutedUntil: '2026-01-01T11:00:00' }, { until: null, totalMinutes: 60 }],
  ['without an end', { muteDurationMinutes: 0 }, { until: null, totalMinutes: null }],
])('a mute that is %s', (_case, changes, status) => {
  const member = { userId: 'u1', muted: true, muteDurationMinutes: 60, ...changes };
  const result = groupMemberMuteStatus(member, now);
  // A null status stays null through &&, so the row that is over expects exactly null, and the
  // others an object with at least these fields.
  expect(result).toEqual(status && expect.objectContaining(status));
  expect(effectiveGroupMemberMute(member, now).muted).toBe(status !== null);
});
