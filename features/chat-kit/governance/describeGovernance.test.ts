/*
 * Checks which texts the pages about a group give for a state, and in which order. It calls
 * `describeGovernance` with `isChat` false, so the chat's own notice isn't covered.
 */
import type { ImGroupGovernanceState } from '@/im/model/groups/governanceRecords';
import { describeGovernance } from './describeGovernance';

/**
 * A state with nothing to tell; a case changes only the fields that it is about.
 */
const READY = { lifecycle: 'active', providerSyncStatus: 'ready', securityFrozen: false } as const;

/**
 * The error has to be set: with neither a state nor an error the answer would be empty, and the
 * `null` case couldn't reach `refreshRequired`.
 */
function describePage(state: Partial<ImGroupGovernanceState> | null, fresh = true) {
  const given = state && ({ ...READY, ...state } as ImGroupGovernanceState);
  const controller = {
    state: given,
    fresh,
    now: 1000,
    error: 'GOV_UNAVAILABLE',
    knownLegacy: false,
  };
  return describeGovernance(controller, false).map((key) => key.replace('imGovernance.', ''));
}

test.each([
  ['nothing is known', null, ['refreshRequired']],
  ['nothing happens', {}, []],
  ['it is frozen', { securityFrozen: true, lifecycle: 'closed' }, ['frozen']],
  [
    'it is closed, and that isn’t carried out yet',
    { lifecycle: 'closed', providerSyncStatus: 'pending' },
    ['closedBanner', 'providerPending'],
  ],
  ['a newer service speaks', { lifecycle: 'merging' }, ['unknownState']],
] as const)('on its pages a group tells when %s', (_name, state, keys) => {
  expect(describePage(state)).toEqual(keys);
});

test('an old state says only that it is old, and a service without all this says nothing', () => {
  expect(describePage({ securityFrozen: true }, false)).toEqual(['refreshRequired']);
  // With an error set and no state, `knownLegacy` alone makes this one empty.
  const legacy = { state: null, fresh: false, now: 0, error: 'X', knownLegacy: true };
  expect(describeGovernance(legacy, false)).toEqual([]);
});
