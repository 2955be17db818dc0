import { createStore } from 'zustand/vanilla';
import { captureError } from '@/api/log/captureError';
import type { MessageSearchGroup } from '@/im/model/contacts/searchRecords';
import type { GroupJoinStatus } from '@/im/model/groups/joinStatus';
import { getImGroupJoinPreview } from '@/im/requests/groups/joinPreview';
import { appState } from '@/platform/app-state/appState';

type Statuses = ReadonlyMap<string, GroupJoinStatus>;

interface GroupStatusPorts {
  readonly isCurrent: () => boolean;
  /** Somebody has let the user in. */
  readonly onJoined: () => void;
  readonly onFailure: (error: unknown) => void;
}

const AT_ONCE = 4;
/** Groups that come and go while somebody types are never asked about. */
const SETTLE_MS = 450;
const POLL_MS = 15_000;

/** How the user would get into the groups of a list. What is known here goes before what the list says. */
export function createGroupStatuses({ isCurrent, onJoined, onFailure }: GroupStatusPorts) {
  const store = createStore<{ readonly statuses: Statuses }>(() => ({ statuses: new Map() }));
  /** What the list said of each group when the service last told of it. */
  const asked = new Map<string, GroupJoinStatus>();
  let groups: readonly MessageSearchGroup[] = [];
  let endPass = () => {};

  const statusOf = ({ groupId, joinStatus }: MessageSearchGroup) =>
    store.getState().statuses.get(groupId) ?? joinStatus;
  const isWaiting = (group: MessageSearchGroup) =>
    statusOf(group) === 'pending' || statusOf(group) === 'syncing';

  const setStatuses = (entries: Iterable<readonly [string, GroupJoinStatus]>) => {
    const statuses = new Map(store.getState().statuses);
    for (const [groupId, status] of entries) {
      const isClosed = status === 'invited' || status === 'invite_required';
      statuses.set(groupId, isClosed ? 'available' : status);
    }
    store.setState({ statuses });
  };

  async function askBatch(batch: readonly MessageSearchGroup[], requireCurrent: () => void) {
    requireCurrent();
    const scope = { requireCurrent };
    const answers = await Promise.allSettled(
      batch.map(({ groupId }) => getImGroupJoinPreview(groupId, scope)),
    );
    requireCurrent();
    const previews = answers.flatMap((answer) =>
      answer.status === 'fulfilled' ? [answer.value] : [],
    );
    const joined = new Set(
      previews.filter(({ joinStatus }) => joinStatus === 'joined').map(({ groupId }) => groupId),
    );
    if (batch.some((group) => joined.has(group.groupId) && isWaiting(group))) onJoined();
    const answered = new Set(previews.map(({ groupId }) => groupId));
    for (const { groupId, joinStatus } of batch) {
      if (answered.has(groupId)) asked.set(groupId, joinStatus);
    }
    setStatuses(previews.map(({ groupId, joinStatus }) => [groupId, joinStatus] as const));
    const failure = answers.find((answer) => answer.status === 'rejected');
    if (failure) throw failure.reason;
  }

  /** Asks about those who were never asked about, then follows those who wait. */
  function beginPass(): void {
    endPass();
    let isOpen = true;
    let isAsking = false;
    const isWanted = () => isOpen && isCurrent();
    const requireCurrent = () => {
      if (!isWanted() || appState.current() !== 'active') {
        throw new Error('NATIVE_IM_GROUP_JOIN_STALE');
      }
    };
    const ask = async (sought: readonly MessageSearchGroup[]) => {
      if (isAsking || sought.length === 0) return;
      isAsking = true;
      try {
        for (let start = 0; start < sought.length; start += AT_ONCE) {
          await askBatch(sought.slice(start, start + AT_ONCE), requireCurrent);
        }
      } catch (error) {
        if (!isWanted() || appState.current() !== 'active') return;
        captureError(error, { operation: 'native_im_search_group_status' });
        onFailure(error);
      } finally {
        isAsking = false;
      }
    };
    const follow = () => {
      if (appState.current() === 'active') void ask(groups.filter(isWaiting));
    };
    const isNew = (group: MessageSearchGroup) =>
      group.joinStatus !== 'joined' && asked.get(group.groupId) !== group.joinStatus;
    const settled = setTimeout(() => void ask(groups.filter(isNew)), SETTLE_MS);
    const timer = setInterval(follow, POLL_MS);
    const stop = appState.subscribe(follow);
    endPass = () => {
      isOpen = false;
      clearTimeout(settled);
      clearInterval(timer);
      stop();
    };
  }

  return {
    getState: store.getState,
    subscribe: store.subscribe,
    /** Asks about all of them. What this gives ends the work. */
    open: (): (() => void) => {
      asked.clear();
      beginPass();
      return () => endPass();
    },
    /** While open, the groups that are listed now. */
    follow: (next: readonly MessageSearchGroup[]) => {
      const isSame = keyOf(next) === keyOf(groups);
      groups = next;
      if (!isSame) beginPass();
    },
    /** The user joins: no answer may cover what comes of it. */
    pause: () => endPass(),
    setStatus: (groupId: string, status: GroupJoinStatus) => setStatuses([[groupId, status]]),
  };
}

function keyOf(groups: readonly MessageSearchGroup[]): string {
  return JSON.stringify(groups.map(({ groupId, joinStatus }) => [groupId, joinStatus]));
}
