import { StateHolder } from '@/features/messaging-kit/StateHolder';
import { abortError, isAbortError } from '@/im/requests/abortError';
import { type GroupChatSnapshot, groupChatInfoCache } from '@/im/session/caches/chatAccessCaches';
import { loadNativeImGroupChatSnapshot } from '@/im/session/groups/groupChatSnapshot';
import {
  type NativeImGroupContext,
  readNativeImGroupContext,
} from '@/im/session/groups/groupContext';
import { getGroupMembershipRevision } from '@/im/session/groups/groupRevisions';
import { clock } from '@/platform/clock/clock';

export interface GroupPermissionState {
  /** What the service allowed the user last. */
  readonly info?: GroupChatSnapshot;
  readonly context?: NativeImGroupContext;
  /** Of the question whether the user may write, while there is no answer to it. */
  readonly check?: 'checking' | 'failed';
  /** For which moment all this is told. */
  readonly now: number;
}

/** What an open group allows the user, as the service told it for their present membership. */
export class GroupPermission extends StateHolder<GroupPermissionState> {
  readonly #groupId: string;
  readonly #membership: string;

  constructor(groupId: string, membership: string) {
    super(look(membership, groupChatInfoCache.peek(membership)));
    this.#groupId = groupId;
    this.#membership = membership;
  }

  /** Fails with what the service failed with. */
  async read(isWanted: () => boolean): Promise<void> {
    if (!isWanted()) return;
    const membership = this.#membership;
    this.look();
    const revision = getGroupMembershipRevision(membership);
    if (groupChatInfoCache.read(membership)?.revision === revision && !this.#isScheduleOld()) {
      return;
    }
    const requireCurrent = () => {
      if (!isWanted()) throw abortError('IM group chat scope changed');
    };
    const { info } = this.getState();
    try {
      const scope = { requireCurrent };
      const { snapshot, failure } = await loadNativeImGroupChatSnapshot(
        this.#groupId,
        membership,
        revision,
        scope,
        info,
      );
      if (!isWanted()) return;
      const check = failure === undefined ? undefined : 'failed';
      this.change({ ...look(membership, snapshot), check });
      if (failure !== undefined) throw failure;
    } catch (error) {
      if (!isAbortError(error)) throw error;
    }
  }

  /** Takes what others have learnt meanwhile. What counted for an earlier membership counts no more. */
  look(): void {
    const { info, check } = this.getState();
    const next = look(this.#membership, groupChatInfoCache.peek(this.#membership) ?? info);
    this.change({ ...next, check: next.info ? check : undefined });
  }

  /** Nothing of what is known counts any longer; what follows is a `read`. */
  doubt(): void {
    groupChatInfoCache.invalidate(this.#membership);
    this.change({ ...look(this.#membership, this.getState().info), check: 'checking' });
  }

  /** Asks anew, whatever is known. */
  forget(): void {
    groupChatInfoCache.delete(this.#membership);
  }

  #isScheduleOld(): boolean {
    const context = readNativeImGroupContext(this.#membership);
    return context?.data.settings.muteSchedule?.enabled === true && !context.fresh;
  }
}

function look(membership: string, info: GroupChatSnapshot | undefined): GroupPermissionState {
  const isCurrent = info?.revision === getGroupMembershipRevision(membership);
  return {
    info: isCurrent ? info : undefined,
    context: readNativeImGroupContext(membership),
    now: clock.now(),
  };
}
