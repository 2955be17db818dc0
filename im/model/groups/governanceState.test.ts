/*
 * Checks how a group's governance state and the current time decide what is allowed and shown:
 * whether the state is understood, whether members may interact, whether a plan can be cancelled,
 * and which actions are blocked. state() and operation() build complete records from defaults, so
 * a row of a table names just what differs. The time is passed in as an argument, so the checks
 * run against the fixed NOW instead of the real clock. The last test covers the clock arithmetic
 * behind the deadlines.
 */
import type { ImGovernanceOperation, ImGroupGovernanceState } from './governanceRecords';
import {
  governanceCanCancel,
  governanceCanInteract,
  governanceChatNotice,
  governanceKnownState,
  governanceMutationBlocked,
} from './governanceState';
import { governanceClock, governanceCountdown, governanceServerNow } from './governanceTime';

/**
 * BEFORE and AFTER lie exactly one day to either side of NOW, so a deadline at BEFORE has passed
 * and one at AFTER is still ahead.
 */
const NOW = Date.parse('2026-01-02T00:00:00Z');
const BEFORE = '2026-01-01T00:00:00Z';
const AFTER = '2026-01-03T00:00:00Z';

type Capabilities = ImGroupGovernanceState['capabilities'];

/**
 * The capabilities are written after the changes, so they are set through the second argument; a
 * capabilities field among the changes would be overwritten.
 */
function state(
  changes: Partial<ImGroupGovernanceState> = {},
  capabilities: Partial<Capabilities> = {},
): ImGroupGovernanceState {
  return {
    groupId: 'g1',
    serverNow: BEFORE,
    version: 1,
    lifecycle: 'active',
    groupName: 'Group',
    groupNo: '100001',
    securityFrozen: false,
    events: [],
    ...changes,
    capabilities: {
      canTransfer: false,
      canClose: false,
      canRestore: false,
      canCancel: true,
      canAccept: false,
      canRejoin: false,
      canInteract: true,
      canExpand: false,
      canReauthorizeProviderFinalization: false,
      restrictionReasons: [],
      ...capabilities,
    },
  };
}

function operation(
  kind: string,
  status: string,
  times: Partial<ImGovernanceOperation> = {},
): ImGovernanceOperation {
  return {
    operationId: 'o1',
    groupId: 'g1',
    version: 1,
    kind,
    status,
    objectType: 'group',
    objectId: 'g1',
    reason: '',
    initiatorAccountId: 1,
    ownerAccountId: 1,
    requestId: 'r1',
    createdAt: BEFORE,
    updatedAt: BEFORE,
    ...times,
  };
}

/**
 * Without an argument effectiveAt is undefined, which makes a scheduled closure with no known
 * deadline.
 */
const closing = (effectiveAt?: string) => ({
  lifecycle: 'closing',
  operation: operation('group_close', 'scheduled', { effectiveAt }),
});

// The row of another group takes just the operation from closing(), so the lifecycle stays active
// and the foreign objectId g2 is what fails. Likewise, completed is a known status of a transfer
// or a restoration, but not of group_close.
test.each([
  ['without a plan', state(), true],
  ['closing without a plan', state({ lifecycle: 'closing' }), false],
  ['of a newer service', state({ lifecycle: 'merging' }), false],
  ['of another group', state({ operation: { ...closing().operation, objectId: 'g2' } }), false],
  [
    'with a status of another kind',
    state({ operation: operation('group_close', 'completed') }),
    false,
  ],
  [
    'restored while closed',
    state({ lifecycle: 'closed', operation: operation('group_restore', 'provider_pending') }),
    true,
  ],
  [
    'restored while active',
    state({ operation: operation('group_restore', 'provider_pending') }),
    false,
  ],
])('a state %s is known or not', (_name, given, isKnown) => {
  expect(governanceKnownState(given)).toBe(isKnown);
});

// A missing time stops interaction as a passed one does, since an undefined remainder counts as 0,
// yet the notice stays closure because confirming needs exactly 0. The row held back expects true
// despite a passed time, which holds only while GROUP_LIFECYCLE_ENABLED is off.
test.each([
  // plan, reasons: interaction, cancelling, notice
  ['ahead', closing(AFTER), [], true, true, 'closure'],
  ['passed', closing(BEFORE), [], false, false, 'confirming'],
  ['missing', closing(), [], false, false, 'closure'],
  [
    'passed, but the plan is held back',
    closing(BEFORE),
    ['GOV_FEATURE_DISABLED'],
    true,
    true,
    'confirming',
  ],
] as const)(
  'a closure whose time is %s',
  (_name, plan, restrictionReasons, interact, cancel, notice) => {
    const given = state(plan, { restrictionReasons });
    expect(governanceCanInteract(given, NOW, true)).toBe(interact);
    expect(governanceCanCancel(given, NOW)).toBe(cancel);
    expect(governanceChatNotice(given, true, NOW)).toBe(notice);
    // A state that isn't fresh allows no interaction and shows no notice, whatever the row expects
    // otherwise.
    expect(governanceCanInteract(given, NOW, false)).toBe(false);
    expect(governanceChatNotice(given, false, NOW)).toBeUndefined();
  },
);

const transfer = operation('ownership_transfer', 'scheduled', { effectiveAt: AFTER });
const restoring = operation('group_restore', 'provider_pending');

// While the provider is syncing, cancel and reject pass if their capability is granted, and rejoin
// doesn't. The group_close row has neither an operation nor a sync status, so
// groupLifecycleActionEnabled alone must refuse it.
test.each([
  ['cancel', { operation: transfer, providerSyncStatus: 'pending' }, { canCancel: false }, true],
  ['cancel', { operation: transfer, providerSyncStatus: 'pending' }, {}, false],
  ['reject', { operation: transfer, providerSyncStatus: 'pending' }, { canAccept: true }, false],
  ['rejoin', { providerSyncStatus: 'review_required' }, {}, true],
  ['rejoin', { providerSyncStatus: 'ready' }, {}, false],
  ['cancel', { operation: restoring }, {}, true],
  ['group_close', {}, {}, true],
  [
    'provider_finalization_reauthorize',
    { operation: restoring, providerSyncStatus: 'review_required' },
    { canReauthorizeProviderFinalization: true },
    false,
  ],
] as const)('%s with %o and %o', (action, changes, capabilities, isBlocked) => {
  expect(governanceMutationBlocked(state(changes, capabilities), action)).toBe(isBlocked);
});

test('time is counted by the service’s clock, and a minute that has begun counts', () => {
  const clock = governanceClock(BEFORE, 500);
  const start = Date.parse(BEFORE);
  // The clock was taken at 500, so the earlier reading 400 is held at 0 instead of running
  // backwards, and 700 gives 200 ms.
  expect([400, 500, 700].map((now) => governanceServerNow(clock, now) - start)).toEqual([
    0, 0, 200,
  ]);
  expect(() => governanceClock('soon', 500)).toThrow('GOV_INVALID_RESPONSE');
  // Minutes are rounded up: 60,000 ms is 1 minute, 60,001 ms already 2. Hours aren't folded into
  // days, so 100 hours stay 100:0.
  const shown = [-5, 0, 1, 60_000, 60_001, 3_600_000, 100 * 3_600_000].map((ms) => {
    const { hours, minutes } = governanceCountdown(ms);
    return `${hours}:${minutes}`;
  });
  expect(shown).toEqual(['0:0', '0:0', '0:1', '0:1', '0:2', '1:0', '100:0']);
});
