/*
 * Picks the message keys for a group's governance banner. In a chat the choice is left to
 * `governanceChatNotice` and comes to one text at most; on the other pages the state is checked
 * here, first for being there and fresh, then for being quiet, then case by case. No clock is
 * read: `now` comes with the controller.
 */
import type { ImGroupGovernanceState } from '@/im/model/groups/governanceRecords';
import {
  type GovernanceChatNotice,
  governanceChatNotice,
  governanceDeadline,
  isGovernanceClosed,
} from '@/im/model/groups/governanceState';
import { governanceRemaining } from '@/im/model/groups/governanceTime';
import type { ImGroupGovernanceController } from '@/im/session/groups/useImGroupGovernance';
import type { MessageKey } from '@/ui/i18n/messageKeys';

type Controller = Pick<
  ImGroupGovernanceController,
  'state' | 'fresh' | 'now' | 'error' | 'knownLegacy'
>;

const NOTICE_KEYS: Readonly<Record<GovernanceChatNotice, MessageKey>> = {
  frozen: 'imGovernance.frozen',
  closed: 'imGovernance.closedBanner',
  confirming: 'imGovernance.confirmingDeadline',
  invitation: 'imGovernance.invitationBanner',
  transfer: 'imGovernance.transferBanner',
  closure: 'imGovernance.closureBanner',
};

/** What the banner says, as texts that follow each other; none where there is nothing to tell. */
export function describeGovernance(
  { state, fresh, now, error, knownLegacy }: Controller,
  isChat: boolean,
): readonly MessageKey[] {
  // A known legacy service is silent even with an error; otherwise a missing state is worth a text
  // only if there is an error.
  if (knownLegacy || (!state && !error)) return [];
  if (isChat) {
    const notice = governanceChatNotice(state ?? undefined, fresh, now);
    return notice ? [NOTICE_KEYS[notice]] : [];
  }
  if (!state || !fresh) return ['imGovernance.refreshRequired'];
  return isQuiet(state) ? [] : describeState(state, now);
}

function isQuiet(state: ImGroupGovernanceState): boolean {
  // A missing sync status counts as ready, so a state without that field can still be quiet.
  const { lifecycle, operation, securityFrozen, providerSyncStatus = 'ready' } = state;
  return lifecycle === 'active' && !operation && !securityFrozen && providerSyncStatus === 'ready';
}

/**
 * The order is the rule, as the first match wins. Frozen hides even a closure, while a provider's
 * text follows the closed one: closed and pending gives `closedBanner`, then `providerPending`.
 */
function describeState(state: ImGroupGovernanceState, now: number): readonly MessageKey[] {
  const { operation, providerSyncStatus } = state;
  const closed: readonly MessageKey[] = isGovernanceClosed(state.lifecycle)
    ? ['imGovernance.closedBanner']
    : [];
  if (state.securityFrozen) return ['imGovernance.frozen'];
  if (providerSyncStatus === 'review_required') {
    return [...closed, 'imGovernance.providerReviewRequired'];
  }
  if (providerSyncStatus === 'pending' || operation?.status === 'provider_pending') {
    return [...closed, 'imGovernance.providerPending'];
  }
  if (closed.length > 0) return closed;
  // Stands before the operation's own texts, so a transfer with no time left shows the deadline's
  // text instead of `transferBanner`.
  if (governanceRemaining(governanceDeadline(state), now) === 0) {
    return ['imGovernance.confirmingDeadline'];
  }
  // Asked before the kind, so a transfer that awaits acceptance shows the invitation.
  if (operation?.status === 'awaiting_acceptance') return ['imGovernance.invitationBanner'];
  if (operation?.kind === 'ownership_transfer') return ['imGovernance.transferBanner'];
  if (operation?.kind === 'group_close') return ['imGovernance.closureBanner'];
  // Reached by what isn't quiet and fits no case above, such as the lifecycle `merging`.
  return ['imGovernance.unknownState'];
}
