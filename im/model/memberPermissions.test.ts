/*
 * Tests what each kind of user may do to members of each role. A helper asks the permission
 * function about all three roles and collects those for which a power is granted, so one row
 * covers nine answers. Each row is then repeated with the user as the target, where nothing may be
 * granted.
 */
import { type ImGroupRole, nativeImMemberPermissions } from './memberPermissions';

const ROLES: readonly ImGroupRole[] = ['owner', 'admin', 'member'];
const OWNER = { role: 'owner', managed: true };

/** Whose roles the user may change, whom they may remove, and whom they may mute. */
function powers(group: object, isPlatformAdmin = false, targetUserId = 'you') {
  const question = { group, isPlatformAdmin, currentUserId: 'me', targetUserId };
  const may = (power: 'canManageRole' | 'canKick' | 'canMute') =>
    ROLES.filter((targetRole) => nativeImMemberPermissions({ ...question, targetRole })[power]);
  return [may('canManageRole'), may('canKick'), may('canMute')];
}

// The three lists of a row stand for changing roles, removing and muting, in that order. A
// platform administrator who is a plain member may remove an admin but not mute one. In an
// official group the target's role is not looked at, so even an owner can be muted.
test.each<[string, object, boolean, readonly (readonly ImGroupRole[])[]]>([
  [
    'owner',
    OWNER,
    false,
    [
      ['admin', 'member'],
      ['admin', 'member'],
      ['admin', 'member'],
    ],
  ],
  ['admin', { role: 'admin', managed: true }, false, [[], ['member'], ['member']]],
  ['member', { role: 'member', managed: true }, false, [[], [], []]],
  ['owner of an unmanaged group', { role: 'owner' }, false, [[], [], []]],
  ['platform administrator', { role: 'member' }, true, [[], ['admin', 'member'], ['member']]],
  ['owner of an official group', { ...OWNER, official: true }, false, [[], [], ROLES]],
])('what an %s may do', (_case, group, isPlatformAdmin, expected) => {
  expect(powers(group, isPlatformAdmin)).toEqual(expected);
  expect(powers(group, isPlatformAdmin, 'me')).toEqual([[], [], []]);
});
