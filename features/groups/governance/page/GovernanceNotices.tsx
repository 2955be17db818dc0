/*
 * Works out the message keys from the group's state and shows one notice for each, or nothing when
 * none applies.
 */
import type { ImGroupGovernanceState } from '@/im/model/groups/governanceRecords';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { useT } from '@/ui/i18n/t';
import { GovernanceNotice } from '../../../chat-kit/GovernanceNotice';

/**
 * A lifecycle outside this list gets the unknown-state notice.
 */
const LIFECYCLES = ['active', 'closing', 'closed', 'purging', 'purged'];

/** What keeps the group from being changed now. */
export function GovernanceNotices({ state }: { state: ImGroupGovernanceState }) {
  const t = useT();
  return listNotices(state).map((key) => <GovernanceNotice key={key} message={t(key)} />);
}

/**
 * Each key is pushed at most once, as GovernanceNotices uses it as the React key.
 */
function listNotices(state: ImGroupGovernanceState): readonly MessageKey[] {
  const { securityFrozen, providerSyncStatus, operation, lifecycle } = state;
  const keys: MessageKey[] = [];
  if (securityFrozen) keys.push('imGovernance.frozen');
  // A required review takes the place of the pending notice, even when the operation is
  // provider_pending.
  if (providerSyncStatus === 'review_required') keys.push('imGovernance.providerReviewRequired');
  else if (providerSyncStatus === 'pending' || operation?.status === 'provider_pending') {
    keys.push('imGovernance.providerPending');
  }
  if (!LIFECYCLES.includes(lifecycle)) keys.push('imGovernance.unknownState');
  return keys;
}
