/*
 * Lists the closed groups page by page, each as a card. useGovernanceList holds the CursorList and
 * hands out its state; the buttons at the bottom call loadMore and reload on that list. Until
 * there are items, a full-screen state with a retry stands in their place.
 */
import { listImClosedGroups } from '@/im/requests/groups/governance';
import { useT } from '@/ui/i18n/t';
import { GovernanceButton } from '../../../chat-kit/GovernanceButton';
import { GovernanceNotice } from '../../../chat-kit/GovernanceNotice';
import { ImScreenState } from '../../../messaging-kit/ImScreenState';
import { CursorList } from '../lists/CursorList';
import { GovernanceListBody } from '../lists/GovernanceListBody';
import { useGovernanceList } from '../lists/useGovernanceList';
import { ClosedGroupCard } from './ClosedGroupCard';

export function ClosedGroups() {
  const t = useT();
  const groups = useGovernanceList(
    'governance-closed-list',
    (isCurrent) =>
      new CursorList({
        first: 0,
        isCurrent,
        // 0 asks for the first page and, as next, also says that no page follows: the button for
        // more is then left out.
        read: (cursor: number) => listImClosedGroups(cursor),
        // The same id is the React key of the card, so it has to be unique within the list.
        idOf: ({ groupId }) => groupId,
      }),
  );
  const { items, next, busy, failed, list } = groups;
  // Only missing items end here. An empty array is truthy and goes on to the list, which then says
  // that there is nothing closed and still offers a refresh.
  if (!items) {
    return (
      <ImScreenState
        loading={groups.isAwaited}
        message={t(groups.emptyKey)}
        onRetry={groups.retry}
      />
    );
  }
  // A failure is told beneath the cards, so that pages already read stay in view.
  return (
    <GovernanceListBody>
      {items.map((group) => (
        <ClosedGroupCard key={group.groupId} group={group} />
      ))}
      {items.length === 0 ? <GovernanceNotice message={t('imGovernance.noClosedSpaces')} /> : null}
      {failed ? <GovernanceNotice message={t('imGovernance.unavailable')} /> : null}
      {next === 0 ? null : (
        <GovernanceButton
          label={t('imGovernance.loadMoreSpaces')}
          disabled={busy}
          onPress={() => void list.loadMore()}
        />
      )}
      <GovernanceButton
        label={t('imGovernance.refresh')}
        disabled={busy}
        onPress={() => void list.reload()}
      />
    </GovernanceListBody>
  );
}
