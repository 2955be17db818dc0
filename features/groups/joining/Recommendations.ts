/*
 * Holds the list of recommended communities and carries out joining one of them. Opening it shows
 * what is cached and then loads afresh; closing it makes the answers still under way count for
 * nothing. Loading and joining share the rows and the error, and a join updates the status of its
 * row as it proceeds.
 */
import { captureError } from '@/api/log/captureError';
import { StateHolder } from '@/features/messaging-kit/StateHolder';
import type { ImGroupRecord } from '@/im/requests/groups/groups';
import {
  invalidateCommunityRecommendations,
  loadCommunityRecommendations,
  peekCommunityRecommendations,
} from '@/im/session/groups/communityRecommendations';
import { type GroupJoinStatus, requestNativeImGroupJoin } from '@/im/session/groups/joinGroup';

export interface CommunityToJoin {
  readonly groupId: string;
  readonly name: string;
  readonly joinStatus: GroupJoinStatus;
}

interface RecommendationsState {
  readonly rows: readonly CommunityToJoin[];
  readonly isJoining: boolean;
  readonly error: 'load' | 'join' | null;
}

const NONE: readonly CommunityToJoin[] = [];

/** The communities that the service recommends, while their section is in front; one is joined at a time. */
export class Recommendations extends StateHolder<RecommendationsState> {
  readonly #key: string;
  readonly #recordJoined: (group?: ImGroupRecord) => void;
  /**
   * Says no until the first opening, so load and join do nothing before it.
   */
  #isWanted: () => boolean = () => false;

  constructor(key: string, recordJoined: (group?: ImGroupRecord) => void) {
    super({ rows: NONE, isJoining: false, error: null });
    this.#key = key;
    this.#recordJoined = recordJoined;
  }

  /** Works until the section calls what this gives. */
  open(isCurrent: () => boolean): () => void {
    let isOpen = true;
    // Each opening gets a check of its own. Load and join keep the one they started with, so work
    // from an earlier opening stays unwanted even after the section is opened again.
    this.#isWanted = () => isOpen && isCurrent();
    this.change({ rows: peekCommunityRecommendations(this.#key)?.groups ?? NONE, error: null });
    void this.load();
    return () => {
      isOpen = false;
    };
  }

  readonly load = async (): Promise<void> => {
    const isWanted = this.#isWanted;
    if (!isWanted()) return;
    try {
      const answer = await loadCommunityRecommendations(this.#key);
      // An empty answer leaves the rows and the error as they are.
      if (answer && isWanted()) this.change({ rows: answer.groups, error: null });
    } catch (error) {
      if (!isWanted()) return;
      captureError(error, { operation: 'native_im_community_recommendations' });
      this.change({ error: 'load' });
    }
  };

  /** Whether the user is a member now. */
  async join({ groupId, joinStatus }: CommunityToJoin): Promise<boolean> {
    const isWanted = this.#isWanted;
    // The flag is set below before anything is awaited, so a second press in the meantime ends
    // here.
    if (this.getState().isJoining || !isWanted()) return false;
    this.change({ isJoining: true, error: null });
    // Handed to the request as its scope, and called once more after it, so that a stale join ends
    // in the catch block, which then returns without reporting an error.
    const requireCurrent = () => {
      if (!isWanted()) throw new Error('NATIVE_IM_COMMUNITY_JOIN_STALE');
    };
    try {
      const status = await requestNativeImGroupJoin(
        groupId,
        joinStatus,
        { requireCurrent },
        () => this.#mark(groupId, 'syncing'),
        this.#recordJoined,
      );
      requireCurrent();
      invalidateCommunityRecommendations(this.#key);
      if (status === 'invite_required' || status === 'invited') {
        // The reload comes before the throw because a successful one clears the error; the catch
        // block then sets 'join', which stays visible above the fresh rows.
        await this.load();
        throw new Error('NATIVE_IM_COMMUNITY_POLICY_CHANGED');
      }
      this.#mark(groupId, status);
      return status === 'joined';
    } catch (error) {
      if (!isWanted()) return false;
      captureError(error, { operation: 'native_im_join_community', groupId });
      invalidateCommunityRecommendations(this.#key);
      this.change({ error: 'join' });
      return false;
    } finally {
      // Runs for stale joins too, as the flag would otherwise block joining after the next
      // opening.
      this.change({ isJoining: false });
    }
  }

  /**
   * Replaces the matching row with a copy and keeps the other row objects as they are. An id that
   * is no longer listed changes no row.
   */
  #mark(groupId: string, joinStatus: GroupJoinStatus): void {
    const rows = this.getState().rows.map((row) =>
      row.groupId === groupId ? { ...row, joinStatus } : row,
    );
    this.change({ rows });
  }
}
