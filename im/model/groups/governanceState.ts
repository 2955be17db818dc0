/*
 * Turns a group's governance state into decisions: whether members may interact, whether a plan
 * can be cancelled, which actions are blocked, what the chat announces and how often to poll.
 * Nothing is stored here; callers pass in the state, the time and, where it matters, whether the
 * state is fresh. Interaction and cancelling require governanceKnownState, then weigh capabilities
 * and lifecycle, and at last the deadline from governanceDeadline. A plan that
 * governanceScheduledPlanPaused reports as held back skips the deadline.
 */
import { GROUP_LIFECYCLE_ENABLED } from '@/config/messaging';
import { isEvmAddress } from '../fieldChecks';
import {
  groupLifecycleActionEnabled,
  type ImGovernanceDeviceAuthorization,
  type ImGovernanceMutationAction,
  type ImGovernanceOperation,
  type ImGroupGovernanceState,
} from './governanceRecords';
import { governanceRemaining } from './governanceTime';

type State = ImGroupGovernanceState;

export type GovernanceChatNotice =
  'frozen' | 'closed' | 'closure' | 'invitation' | 'confirming' | 'transfer';

const PROVIDER_PENDING = 'provider_pending';
/**
 * Statuses are listed by kind, as a word may be valid for one and not for another: expired fits
 * ownership_transfer but not group_close. A status missing here makes the whole state unknown,
 * which stops interaction and cancelling, so a new one must be added before the app can act on it.
 */
const KNOWN_STATUSES: ReadonlyMap<string, readonly string[]> = new Map([
  [
    'ownership_transfer',
    [
      'awaiting_acceptance',
      'scheduled',
      PROVIDER_PENDING,
      'completed',
      'cancelled',
      'expired',
      'invalidated',
    ],
  ],
  ['group_close', ['scheduled', 'closed', 'purging', 'purged', 'restored', 'cancelled']],
  ['group_restore', [PROVIDER_PENDING, 'completed']],
  ['group_rejoin', ['completed']],
]);
/**
 * A closing group still counts as open, since its members may go on until the deadline. A
 * lifecycle in neither list is unknown.
 */
const OPEN_LIFECYCLES = ['active', 'closing'];
const CLOSED_LIFECYCLES = ['closed', 'purging', 'purged'];
const BUSY_POLL_MS = 3000;
const POLL_MS = 20_000;

export function governanceRequestDisposition({
  kind,
  status,
}: ImGovernanceOperation): 'resolved' | 'pending' | 'unknown' {
  // A kind that isn't in the map gives undefined and ends as unknown, just like an unlisted
  // status. Resolved doesn't mean that the plan is over: scheduled is resolved, too.
  if (!KNOWN_STATUSES.get(kind)?.includes(status)) return 'unknown';
  return status === PROVIDER_PENDING ? 'pending' : 'resolved';
}

/** Whether this app understands the state; nothing may be decided on any other. */
export function governanceKnownState({ lifecycle, groupId, operation }: State): boolean {
  if (!isGovernanceOpen(lifecycle) && !isGovernanceClosed(lifecycle)) return false;
  // Without an operation a closing group has no plan to take a deadline from, so it isn't
  // understood; the other known lifecycles need none.
  if (!operation) return lifecycle !== 'closing';
  const { objectType, objectId, kind, status } = operation;
  if (objectType !== 'group' || objectId !== groupId) return false;
  const isRestoring = kind === 'group_restore' && status === PROVIDER_PENDING;
  // A restoration in progress belongs to a closed group. With active, closing, purging or purged
  // the two parts of the state contradict each other.
  if (isRestoring && lifecycle !== 'closed') return false;
  return governanceRequestDisposition(operation) !== 'unknown';
}

export function isGovernanceClosed(lifecycle: string): boolean {
  return CLOSED_LIFECYCLES.includes(lifecycle);
}

export function governanceMutationBlocked(
  { operation, capabilities, providerSyncStatus }: State,
  action: ImGovernanceMutationAction,
): boolean {
  if (!groupLifecycleActionEnabled(action, operation?.kind)) return true;
  const isPending = operation?.status === PROVIDER_PENDING;
  // Handled before the check for a pending operation, because this action is wanted precisely
  // then: the operation must be provider_pending and the sync must ask for a review. The next
  // check would block it.
  if (action === 'provider_finalization_reauthorize') {
    const isWanted = isPending && providerSyncStatus === 'review_required';
    return !isWanted || !capabilities.canReauthorizeProviderFinalization;
  }
  if (isPending) return true;
  // From here on no operation is pending. During a sync cancel needs canCancel, reject needs
  // canAccept, and other actions are blocked. Without a sync the capabilities aren't looked at,
  // which is why governanceCanCancel checks canCancel itself.
  if (!isSyncing(providerSyncStatus)) return false;
  if (action === 'cancel') return !capabilities.canCancel;
  return action !== 'reject' || !capabilities.canAccept;
}

/** More often while something is under way. */
export function governancePollInterval(
  state: State | undefined,
  ownWriteUnresolved: boolean,
): number {
  // An own write without an outcome speeds up the polling even when no state is there yet.
  const isBusy =
    ownWriteUnresolved ||
    state?.operation?.status === PROVIDER_PENDING ||
    isSyncing(state?.providerSyncStatus);
  return isBusy ? BUSY_POLL_MS : POLL_MS;
}

/** A plan that the service holds back has no deadline, and can be cancelled at any time. */
export function governanceScheduledPlanPaused(state: State | undefined): boolean {
  // With the feature switched on in this app no plan counts as paused, even if the service reports
  // GOV_FEATURE_DISABLED, and the deadlines apply.
  if (GROUP_LIFECYCLE_ENABLED || !state || !isGovernanceOpen(state.lifecycle)) return false;
  const { operation, capabilities } = state;
  return (
    capabilities.restrictionReasons.includes('GOV_FEATURE_DISABLED') &&
    operation?.status === 'scheduled' &&
    (operation.kind === 'ownership_transfer' || operation.kind === 'group_close')
  );
}

export function governanceCanCancel(state: State | undefined, now: number): boolean {
  const isPossible =
    state !== undefined &&
    governanceKnownState(state) &&
    state.capabilities.canCancel &&
    isGovernanceOpen(state.lifecycle) &&
    !governanceMutationBlocked(state, 'cancel');
  if (!isPossible) return false;
  // Must stand before the deadline is looked at: a paused plan can be cancelled even if its
  // effectiveAt passed yesterday.
  if (governanceScheduledPlanPaused(state)) return true;
  // A deadline that is missing or can't be read counts as 0 ms left, so cancelling is refused in
  // doubt. At the very moment of the deadline 0 is left, too, which is too late.
  return (governanceRemaining(governanceDeadline(state), now) ?? 0) > 0;
}

/** Until when an invitation or a plan can be undone. */
export function governanceDeadline({ operation }: State): string | undefined {
  if (operation?.status === 'awaiting_acceptance') return operation.expiresAt;
  return operation?.status === 'scheduled' ? operation.effectiveAt : undefined;
}

/** Whether members may still do anything in the group. */
export function governanceCanInteract(
  state: State | undefined,
  now: number,
  fresh: boolean,
): boolean {
  const isOpen =
    state !== undefined &&
    governanceKnownState(state) &&
    fresh &&
    !state.securityFrozen &&
    state.capabilities.canInteract &&
    isGovernanceOpen(state.lifecycle);
  if (!isOpen) return false;
  // Among the plans just a scheduled closure puts a time limit on interaction; a scheduled
  // transfer leaves members free to go on.
  const isClosing = isScheduledClosure(state) && !governanceScheduledPlanPaused(state);
  return !isClosing || (governanceRemaining(governanceDeadline(state), now) ?? 0) > 0;
}

/** What a chat tells its members of the group's life. */
export function governanceChatNotice(
  state: State | undefined,
  fresh: boolean,
  now: number,
): GovernanceChatNotice | undefined {
  if (!state || !fresh) return undefined;
  const { lifecycle, operation } = state;
  // The order of the checks ranks the notices: a frozen group is announced as frozen even if it is
  // also closed or has an invitation waiting.
  if (state.securityFrozen) return 'frozen';
  if (isGovernanceClosed(lifecycle)) return 'closed';
  if (operation?.status === 'awaiting_acceptance') return 'invitation';
  if (isScheduledClosure(state)) {
    // Compares with 0 instead of falling back to it: a time that can't be read gives undefined and
    // so closure, as nobody can say that it has passed.
    return governanceRemaining(governanceDeadline(state), now) === 0 ? 'confirming' : 'closure';
  }
  if (operation?.kind === 'ownership_transfer' && operation.status === 'scheduled') {
    return 'transfer';
  }
  return lifecycle === 'closing' ? 'closure' : undefined;
}

export function governanceDeviceCanVerify(
  device: ImGovernanceDeviceAuthorization | undefined,
  fresh: boolean,
  uncertain: boolean,
): boolean {
  // A missing device fails the first comparison, so the later reads are reached with a device at
  // hand.
  return (
    device?.state === 'verification_required' &&
    device.canVerify &&
    isEvmAddress(device.signingAddress) &&
    fresh &&
    !uncertain
  );
}

export function governanceDeviceVerificationResolved({
  state,
}: ImGovernanceDeviceAuthorization): boolean {
  return state === 'waiting' || state === 'trusted';
}

function isGovernanceOpen(lifecycle: string): boolean {
  return OPEN_LIFECYCLES.includes(lifecycle);
}

/**
 * review_required counts as well, so it restricts actions and keeps the polling at 3 seconds just
 * as pending does.
 */
function isSyncing(status: State['providerSyncStatus']): boolean {
  return status === 'pending' || status === 'review_required';
}

function isScheduledClosure({ operation }: State): boolean {
  return operation?.kind === 'group_close' && operation.status === 'scheduled';
}
