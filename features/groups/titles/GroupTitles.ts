/*
 * Keeps the title catalogue of one group, reads it when opened and again on each notice for that
 * group, and lets changes through one at a time. A change needs a catalogue whose last reading or
 * change didn't fail, and a failure blocks further ones until a reload succeeds. Readings and
 * changes each have an abort controller, and an answer counts only while its controller is live,
 * the store is open and the identity is the one it was made for. So a late answer can't reach the
 * state after closing or after a switch of user.
 */
import { captureError } from '@/api/log/captureError';
import { StateHolder } from '@/features/messaging-kit/StateHolder';
import { canAssignGroupTitles, type GroupTitleCatalog } from '@/im/model/groups/groupTitles';
import {
  assignGroupTitles,
  changeGroupTitle,
  type GroupTitleChange,
  readGroupTitles,
} from '@/im/requests/groups/titles';
import {
  getImRequestIdentitySnapshot,
  type ImRequestIdentity,
} from '@/im/requests/requestIdentity';
import { subscribeGroupTitleCatalog } from '@/im/session/topics/topicAccess';

interface GroupTitlesState {
  /**
   * Stays in place when a reading or a change fails, so the last known titles can still be shown.
   */
  readonly catalog?: GroupTitleCatalog;
  /** The service has answered, or refused to. */
  readonly isKnown: boolean;
  /** Of the last reading or change. Nothing can be changed before the titles are read again. */
  readonly failed: boolean;
  readonly busy: boolean;
}

export interface GroupTitleAssignmentRequest {
  readonly userId: string;
  readonly titleIds: readonly string[];
  readonly actorRole: unknown;
  readonly targetRole: unknown;
}

/**
 * Does its own check of permission, sends the request and gives the catalogue that holds
 * afterwards.
 */
type Write = (catalog: GroupTitleCatalog, signal: AbortSignal) => Promise<GroupTitleCatalog>;

/** The titles of one group for one user, with one change at a time. */
export class GroupTitles extends StateHolder<GroupTitlesState> {
  readonly #groupId: string;
  readonly #identity: ImRequestIdentity;
  readonly #isEnabled: boolean;
  #isOpen = false;
  /**
   * At most the latest reading is live; a new reading or a change aborts it.
   */
  #reading?: AbortController;
  /**
   * Doubles as the lock: while it is set, a further change is refused.
   */
  #writing?: AbortController;

  constructor(groupId: string, identity: ImRequestIdentity, isEnabled: boolean) {
    super({ isKnown: false, failed: false, busy: false });
    this.#groupId = groupId;
    this.#identity = identity;
    this.#isEnabled = isEnabled;
  }

  /** Follows the service until the screen calls what this gives. */
  readonly open = (): (() => void) => {
    // Has to be set before the reload, which does nothing on a closed store.
    this.#isOpen = true;
    void this.reload();
    const stop = subscribeGroupTitleCatalog((groupId) => {
      if (groupId === this.#groupId) void this.reload();
    });
    return () => {
      stop();
      this.#isOpen = false;
      this.#reading?.abort();
      this.#writing?.abort();
      // Frees the lock at once, so a store that is opened again can write. The aborted change then
      // finds that the lock isn't its own and leaves the state alone.
      this.#writing = undefined;
      this.change({ busy: false });
    };
  };

  /**
   * Doesn't reject when the request fails: that ends up in the state, where it blocks changes. On
   * a store that is closed, disabled or of another identity it does nothing.
   */
  readonly reload = async (): Promise<void> => {
    if (!this.#isCurrent()) return;
    this.#reading?.abort();
    const reading = new AbortController();
    this.#reading = reading;
    const isWanted = () => !reading.signal.aborted && this.#isCurrent();
    try {
      const catalog = await readGroupTitles(this.#groupId, reading.signal);
      if (isWanted()) this.change({ catalog, isKnown: true, failed: false });
    } catch (error) {
      if (!isWanted()) return;
      captureError(error, { operation: 'group_title_catalog_read' });
      this.change({ isKnown: true, failed: true });
    }
  };

  changeTitle(change: GroupTitleChange): Promise<void> {
    return this.#write((catalog, signal) => {
      if (!catalog.canManage) throw new Error('IM_GROUP_TITLE_PERMISSION_DENIED');
      return changeGroupTitle(this.#groupId, change, signal);
    });
  }

  /**
   * One unknown title refuses the whole assignment before a request is sent. An empty list passes
   * that check.
   */
  assign({ userId, titleIds, actorRole, targetRole }: GroupTitleAssignmentRequest): Promise<void> {
    return this.#write(async (catalog, signal) => {
      const known = new Set(catalog.titles.map(({ titleId }) => titleId));
      const mayAssign = canAssignGroupTitles(catalog, actorRole, targetRole);
      if (!mayAssign || !titleIds.every((id) => known.has(id))) {
        throw new Error('IM_GROUP_TITLE_PERMISSION_DENIED');
      }
      await assignGroupTitles(this.#groupId, userId, titleIds, signal);
      // An assignment leaves the catalogue as it is, so the same one goes back into the state.
      return catalog;
    });
  }

  /**
   * Up to the first await nothing can come between the check and the taking of the lock, so two
   * calls in a row can't both get through.
   */
  async #write(write: Write): Promise<void> {
    const { catalog, failed } = this.getState();
    if (!this.#isCurrent() || !catalog || failed || this.#writing) {
      throw new Error('IM_GROUP_TITLE_NOT_VERIFIED');
    }
    const writing = new AbortController();
    this.#writing = writing;
    // A reading that began before the change could otherwise put the older titles back over its
    // result.
    this.#reading?.abort();
    this.change({ busy: true });
    const isWanted = () => !writing.signal.aborted && this.#isCurrent();
    try {
      const next = await write(catalog, writing.signal);
      if (!isWanted()) throw new Error('NATIVE_IM_IDENTITY_STALE');
      this.change({ catalog: next, failed: false });
    } catch (error) {
      // Whatever went wrong, a caller that is no longer current hears only of the stale identity,
      // with the real error as its cause. Nothing is logged or marked as failed.
      if (!isWanted()) throw new Error('NATIVE_IM_IDENTITY_STALE', { cause: error });
      captureError(error, { operation: 'group_title_write' });
      this.change({ catalog, failed: true });
      throw error;
    } finally {
      // Only the change that still holds the lock may free it; a newer one could have taken it
      // after a close and a reopening.
      if (this.#writing === writing) {
        this.#writing = undefined;
        this.change({ busy: false });
      }
    }
  }

  #isCurrent(): boolean {
    // The identity is compared as an object, so a new snapshot makes this store stale for good.
    return (
      this.#isOpen &&
      this.#isEnabled &&
      Boolean(this.#identity.uid) &&
      getImRequestIdentitySnapshot() === this.#identity
    );
  }
}
