/*
 * Shows one user what a group is and lets them join it or accept an invitation to it. Opening
 * starts a visit, which loads the preview now and whenever the app becomes active again; enter
 * then acts on the join status of that preview. Looking and joining share one flag, so whichever
 * comes second does nothing. Each piece of work carries a scope bound to the visit it began in,
 * and results for a visit that is over are made up for by a new load.
 */
import '@/ui/i18n/messages/groupJoining';
import '@/ui/i18n/messages/messagingEntry';
import { captureError } from '@/api/log/captureError';
import { StateHolder } from '@/features/messaging-kit/StateHolder';
import { acceptImGroupInvite } from '@/im/requests/groups/joining';
import { getImGroupJoinPreview, type ImGroupJoinPreview } from '@/im/requests/groups/joinPreview';
import {
  confirmNativeImGroupJoin,
  type GroupJoinStatus,
  requestNativeImGroupJoin,
} from '@/im/session/groups/joinGroup';
import { messagingErrorText } from '@/im/session/messagingErrorText';
import type { NativeImOperations } from '@/im/session/nativeImOperations';
import { appState } from '@/platform/app-state/appState';
import { t } from '@/ui/i18n/t';

interface GroupEntryState {
  readonly preview?: ImGroupJoinPreview;
  readonly loading: boolean;
  readonly joining: boolean;
  readonly error: string | null;
}

type Account = Pick<NativeImOperations, 'recordJoinedGroup' | 'refreshGroupInvites'>;

/** One user before one group: what it is, and how they get in. A look and a join never overlap. */
export class GroupEntry extends StateHolder<GroupEntryState> {
  readonly #groupId: string;
  readonly #account: Account;
  readonly #isCurrent: () => boolean;
  /**
   * Until the first open nothing is wanted, so load and enter return at once.
   */
  #isWanted: () => boolean = () => false;
  #isAtWork = false;

  constructor(groupId: string, account: Account, isCurrent: () => boolean) {
    super({ loading: true, joining: false, error: null });
    this.#groupId = groupId;
    this.#account = account;
    this.#isCurrent = isCurrent;
  }

  /** Works until the screen calls what this gives. */
  readonly open = (): (() => void) => {
    let isOpen = true;
    // Each visit gets its own closure, so closing an earlier one can't end a later one.
    this.#isWanted = () => isOpen && this.#isCurrent();
    void this.load();
    const stop = appState.subscribe(() => {
      if (appState.current() === 'active') void this.load();
    });
    return () => {
      isOpen = false;
      stop();
    };
  };

  readonly load = async (): Promise<void> => {
    if (!this.#isWanted() || this.#isAtWork) return;
    // The state starts with loading true, so it has to be cleared here, as no request will do it.
    if (this.#groupId.trim() === '') {
      this.change({ loading: false, error: t('social.groupJoinInvalid') });
      return;
    }
    const scope = this.#openScope();
    this.#isAtWork = true;
    this.change({ loading: true, error: null });
    try {
      let preview = await getImGroupJoinPreview(this.#groupId, scope);
      this.change({ preview });
      // The preview is already on show while the unfinished join is being confirmed, and is then
      // replaced by the outcome.
      if (preview.joinStatus === 'syncing') {
        preview = await confirmNativeImGroupJoin(this.#groupId, scope);
        this.change({ preview });
      }
      if (preview.joinStatus === 'joined') void this.#account.recordJoinedGroup();
    } catch (error) {
      if (!scope.isWanted()) return;
      captureError(error, { operation: 'native_im_group_join_preview' });
      this.change({ error: messagingErrorText(error, 'social.unableToLoad') });
    } finally {
      this.#isAtWork = false;
      this.change({ loading: false });
      this.#makeUpFor(scope);
    }
  };

  /** Whether the user is in now, and may see the chat. */
  async enter(): Promise<boolean> {
    const { preview } = this.getState();
    if (!preview || this.#isAtWork || !this.#isWanted()) return false;
    if (preview.joinStatus === 'joined') return true;
    // Any other status, such as 'pending' or 'syncing', gives the user nothing to do here.
    if (preview.joinStatus !== 'available' && preview.joinStatus !== 'invited') return false;
    const scope = this.#openScope();
    this.#isAtWork = true;
    this.change({ joining: true, error: null });
    try {
      scope.requireCurrent();
      const joinStatus = await this.#join(preview, scope);
      // Checked again after the wait: if the visit ended or the app left the foreground, this
      // throws and the user isn't sent to the chat, even if the join went through.
      scope.requireCurrent();
      this.change({ preview: { ...preview, joinStatus } });
      return joinStatus === 'joined';
    } catch (error) {
      if (!scope.isWanted()) return false;
      captureError(error, { operation: 'native_im_group_join' });
      this.change({ error: messagingErrorText(error, 'social.groupJoinFailed') });
      return false;
    } finally {
      // Must come before #makeUpFor, because load returns early while this flag is set.
      this.#isAtWork = false;
      this.change({ joining: false });
      this.#makeUpFor(scope);
    }
  }

  /** Who left and came back meanwhile found this object at work, for a visit that no longer counts. */
  #makeUpFor({ isWanted }: EntryScope): void {
    // The load checks the present visit, not the one in the scope, so it does nothing if the
    // screen stayed closed.
    if (!isWanted()) void this.load();
  }

  async #join(preview: ImGroupJoinPreview, scope: EntryScope): Promise<GroupJoinStatus> {
    const { recordJoinedGroup, refreshGroupInvites } = this.#account;
    // An invitation without an id can't be accepted by id, so it takes the path of an ordinary
    // request.
    if (preview.joinStatus !== 'invited' || preview.inviteId === undefined) {
      return requestNativeImGroupJoin(
        this.#groupId,
        preview.joinStatus,
        scope,
        () => this.change({ preview: { ...preview, joinStatus: 'syncing' } }),
        (group) => void recordJoinedGroup(group),
      );
    }
    const { status } = await acceptImGroupInvite(preview.inviteId, scope);
    scope.requireCurrent();
    if (status === 'accepted') void recordJoinedGroup();
    // Not awaited, and a failure is just logged: the invitation is already answered, and a stale
    // list shouldn't make that look failed.
    refreshGroupInvites({ force: true }).catch((error: unknown) =>
      captureError(error, { operation: 'native_im_invite_refresh' }),
    );
    return status === 'accepted' ? 'joined' : 'pending';
  }

  #openScope(): EntryScope {
    // Copied now because a later open replaces the field; reading it later would tie old work to
    // the new visit. The copy tells whether the visit lasts, while requireCurrent also demands
    // that the app is active.
    const isWanted = this.#isWanted;
    const requireCurrent = () => {
      if (!isWanted() || appState.current() !== 'active') {
        throw new Error('NATIVE_IM_GROUP_JOIN_STALE');
      }
    };
    return { isWanted, requireCurrent };
  }
}

interface EntryScope {
  readonly isWanted: () => boolean;
  readonly requireCurrent: () => void;
}
