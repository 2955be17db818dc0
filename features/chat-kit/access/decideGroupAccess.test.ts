/*
 * Checks what a user may do in a group against a fixed moment, with a phone clock that runs an
 * hour behind the service. A helper turns a few given facts into the full state, so each case
 * names only what differs from a member who may write. The table covers the reasons against
 * writing; the tests after it cover the time of the next change and a group about which nothing is
 * known.
 */
import type { ImGroupContextData } from '@/im/requests/groups/groupContext';
import { decideGroupAccess } from './decideGroupAccess';
import type { GroupPermissionState } from './GroupPermission';

/** Noon at UTC+8. */
const NOON = Date.parse('2026-01-02T04:00:00Z');
const HOUR = 3_600_000;

interface Given {
  readonly role?: string;
  readonly settings?: Partial<ImGroupContextData['settings']>;
  readonly canSend?: boolean;
  readonly denied?: boolean;
  readonly check?: GroupPermissionState['check'];
  readonly transitionAt?: number;
  readonly member?: object;
}

/**
 * `canManage` follows the role here: true for all but a plain member. The cast allows settings
 * that hold only what a case needs.
 */
function decide(given: Given) {
  const { role = 'member', settings, canSend = true, denied = false, check, transitionAt } = given;
  const data = {
    group: { id: 'g1', role },
    settings: { groupId: 'g1', canManage: role !== 'member', ...settings },
  } as unknown as ImGroupContextData;
  // The phone says 11:00 and the offset adds an hour, so the decision is made for noon at UTC+8.
  return decideGroupAccess(
    {
      info: { revision: 0, denied, canSendMessages: canSend },
      // The service is an hour ahead.
      context: {
        data,
        verified: true,
        fresh: true,
        clockOffsetMs: HOUR,
        mutePolicyTransitionAt: transitionAt,
      },
      check,
      now: NOON - HOUR,
    },
    { userId: 'me', ...given.member },
  );
}

const schedule = (startMinute: number, endMinute: number) => ({
  muteSchedule: { enabled: true, startMinute, endMinute },
});
/**
 * From 11:00 to 8:00, past midnight. At noon it is on, and its end, minute 480, falls on the next
 * day.
 */
const EVENING = schedule(11 * 60, 8 * 60);
/**
 * Without `mutedUntil`, the mute has no end.
 */
const MUTED = { muted: true };

// Two cases sit right on a border: a policy change at noon counts as reached at noon, while a mute
// until noon is over by then. In the case with `schedule(0, 60)`, quiet hours end at 1:00, so they
// can't be the reason at noon.
test.each<[string, Given, object | undefined]>([
  ['nothing is against it', {}, undefined],
  ['the last check failed, but writing was allowed', { check: 'failed' }, undefined],
  ['the group refuses access', { denied: true, canSend: false }, { kind: 'unavailable' }],
  [
    'admins keep quiet hours, too',
    { role: 'admin', settings: EVENING },
    { kind: 'scheduled', endMinute: 480, endsTomorrow: true },
  ],
  ['owners don’t', { role: 'owner', settings: EVENING, transitionAt: NOON }, undefined],
  [
    'quiet hours are over, and the service hasn’t said so',
    { transitionAt: NOON },
    { kind: 'verifying' },
  ],
  ['all are muted', { canSend: false, settings: { muteAll: true } }, { kind: 'groupMuted' }],
  [
    'all are muted by a schedule that isn’t on now',
    { canSend: false, settings: { muteAll: true, ...schedule(0, 60) } },
    { kind: 'readOnly' },
  ],
  ['the user is muted for good', { canSend: false, member: MUTED }, { kind: 'memberMuted' }],
  [
    'the user was muted until a moment ago',
    { canSend: false, member: { ...MUTED, mutedUntil: new Date(NOON).toISOString() } },
    { kind: 'readOnly' },
  ],
  [
    'only admins write',
    { canSend: false, settings: { adminOnlyMessages: true } },
    { kind: 'adminsOnly' },
  ],
  ['nobody knows', { canSend: false, check: 'failed' }, { kind: 'checkFailed' }],
])('%s', (_name, given, restriction) => {
  const access = decide(given);
  // `toEqual` treats a key that is undefined as absent, so a mute for good matches without naming
  // `until`.
  expect(access.restriction).toEqual(restriction);
  expect(access.canCompose).toBe(restriction === undefined);
});

test('time changes it at the end of a mute or of quiet hours, told on the phone’s clock', () => {
  const mutedUntil = new Date(NOON + HOUR).toISOString();
  // Quiet hours end at 8:00 tomorrow, 20 hours after noon. The phone is an hour behind, which
  // leaves 19.
  expect(decide({ settings: EVENING }).nextChangeAt).toBe(NOON + 19 * HOUR);
  // The earlier of two changes counts: the mute ends at 13:00 for the service, which is 12:00 on
  // the phone.
  expect(decide({ settings: EVENING, member: { mutedUntil } }).nextChangeAt).toBe(NOON);
  expect(decide({}).nextChangeAt).toBeUndefined();
});

test('before its group has told anything, a user neither reads nor writes', () => {
  // With neither an answer nor a context there is nothing to stand in for permission, so all three
  // rights are false.
  const access = decideGroupAccess({ now: NOON }, undefined);
  expect(access).toMatchObject({ canRead: false, canCompose: false, canManage: false });
  expect(access.restriction).toEqual({ kind: 'verifying' });
});
