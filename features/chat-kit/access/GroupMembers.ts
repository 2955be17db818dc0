import { StateHolder } from '@/features/messaging-kit/StateHolder';
import { abortError, isAbortError } from '@/im/requests/abortError';
import type { ImGroupMember } from '@/im/requests/groups/memberRecords';
import { groupChatMembersCache } from '@/im/session/caches/chatAccessCaches';
import {
  groupMemberSnapshotCovers,
  loadNativeImGroupMemberSnapshot,
} from '@/im/session/groups/groupMemberSnapshot';
import { groupMemberReadFailure } from '@/im/session/groups/groupReadFailure';
import { getGroupMembershipRevision } from '@/im/session/groups/groupRevisions';

interface GroupMembersState {
  readonly members: readonly ImGroupMember[];
  /** The service has told of them, though it may be a while ago. */
  readonly loaded: boolean;
  readonly error: boolean;
}

const NOBODY: readonly ImGroupMember[] = [];

/** What one screen knows of a group's members. */
export class GroupMembers extends StateHolder<GroupMembersState> {
  readonly #groupId: string;
  readonly #membership: string;

  constructor(groupId: string, membership: string) {
    const held = groupChatMembersCache.peek(membership);
    const isCurrent = held?.revision === getGroupMembershipRevision(membership);
    super({ members: isCurrent ? held.members : NOBODY, loaded: isCurrent, error: false });
    this.#groupId = groupId;
    this.#membership = membership;
  }

  /** Whether all that is known of them still counts. */
  covers(userIds: readonly string[]): boolean {
    const fresh = groupChatMembersCache.read(this.#membership);
    return groupMemberSnapshotCovers(fresh, userIds, getGroupMembershipRevision(this.#membership));
  }

  /** Asks the service only about those whom it hasn't told yet. */
  async read(userIds: readonly string[], isWanted: () => boolean): Promise<void> {
    if (!isWanted()) return;
    const held = groupChatMembersCache.peek(this.#membership);
    const revision = getGroupMembershipRevision(this.#membership);
    if (held && groupMemberSnapshotCovers(held, userIds, revision, false)) this.#show(held.members);
    if (this.covers(userIds)) return;
    const requireCurrent = () => {
      if (!isWanted()) throw abortError('IM group member scope changed');
    };
    try {
      const scope = { requireCurrent };
      const { members } = await loadNativeImGroupMemberSnapshot(
        this.#groupId,
        this.#membership,
        userIds,
        scope,
      );
      requireCurrent();
      this.#show(members);
    } catch (error) {
      if (isAbortError(error) || !isWanted()) return;
      const isDenied = groupMemberReadFailure(error) === 'denied';
      this.change(isDenied ? { members: NOBODY, loaded: false, error: true } : { error: true });
      throw error;
    }
  }

  /** The same list while its records are the same: rows then needn't be drawn anew. */
  #show(members: readonly ImGroupMember[]): void {
    const held = this.getState().members;
    const isSame =
      held.length === members.length && held.every((member, index) => member === members[index]);
    this.change({ members: isSame ? held : members, loaded: true, error: false });
  }
}
