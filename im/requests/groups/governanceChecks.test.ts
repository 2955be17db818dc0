/*
 * Feeds hand-made answers to the governance checks and expects a clean record or
 * GOV_INVALID_RESPONSE. The fixtures build on each other: `state` holds `event`, `operation` and
 * `flags`, all of group g1, and a test spoils one part by spreading a change over them.
 */
import { requireState } from './governanceChecks';
import { requireCandidates, requireNotifications } from './governancePages';

const at = '2026-01-01T00:00:00Z';
const operation = {
  operationId: 'o1',
  groupId: 'g1',
  version: 1,
  kind: 'group_close',
  status: 'scheduled',
  objectType: 'group',
  objectId: 'g1',
  reason: '',
  initiatorAccountId: 1,
  ownerAccountId: 1,
  requestId: 'r1',
  createdAt: at,
  updatedAt: at,
};
const flags = {
  canTransfer: false,
  canClose: false,
  canRestore: false,
  canCancel: true,
  canAccept: false,
  canRejoin: false,
  canInteract: true,
  canExpand: true,
  canReauthorizeProviderFinalization: false,
};
const event = { groupId: 'g1', eventId: 'e1', kind: 'closure', createdAt: at };
const state = {
  groupId: 'g1',
  serverNow: at,
  version: 2,
  lifecycle: 'closing',
  groupName: 'Hikers',
  groupNo: '100',
  securityFrozen: false,
  capabilities: { ...flags, restrictionReasons: [] },
  events: [event],
  operation,
};

test.each([
  ['of another group', { groupId: 'g2' }],
  ['with something that happened to another group', { events: [{ ...event, groupId: 'g2' }] }],
  ['with a plan for another group', { operation: { ...operation, groupId: 'g2' } }],
  ['without a time', { serverNow: 'now' }],
  ['with a provider of unknown state', { providerSyncStatus: 'odd' }],
  ['that leaves a right open', { capabilities: { ...flags, canCancel: undefined } }],
])('a state %s is refused', (_case, changes) => {
  // The untouched state has to pass in each row, so that a throw below can only come from the
  // row's change. toEqual overlooks the `actorAccountId: undefined` that the check adds to the
  // event.
  expect(requireState(state, 'g1')).toEqual(state);
  expect(requireState({ ...state, operation: undefined }, 'g1')).toMatchObject({ version: 2 });
  expect(() => requireState({ ...state, ...changes }, 'g1')).toThrow('GOV_INVALID_RESPONSE');
});

test('an odd note on somebody keeps nobody from being chosen', () => {
  // The 7 is no text, so it is dropped while the person stays. The cursor of -1 passes as well,
  // because candidates take any safe integer there.
  const somebody = { userId: 'u1', displayName: 'Mei', eligible: true, reasonCode: 7 };
  const page = requireCandidates({ serverNow: at, items: [somebody], nextCursor: -1 });
  expect(page.items).toEqual([{ ...somebody, reasonCode: undefined }]);
});

test('a notice that speaks of another one is refused', () => {
  // This event carries the id e1, so a notice called e1 agrees with it and one called e2 does not.
  const told = { ...event, objectId: 'g1', objectType: 'group', operationId: 'o1' };
  const page = (eventId: string) => ({
    serverNow: at,
    items: [{ eventId, createdAt: at, event: told }],
    nextCursor: '',
  });
  expect(requireNotifications(page('e1')).items).toHaveLength(1);
  expect(() => requireNotifications(page('e2'))).toThrow('GOV_INVALID_RESPONSE');
});
