/*
 * Gathers a user's group invitations, their own join requests and the requests of others to their
 * groups, and carries out decisions on them. Loads may overlap, and a counter lets just the latest
 * one write its results. Decisions pass through #decide, which admits one at a time and reloads
 * when one fails. Invitations themselves aren't kept here but read from the account, so they are
 * refreshed there.
 */
import '@/ui/i18n/messages/groupRequests';
import { captureError } from '@/api/log/captureError';
import { StateHolder } from '@/features/messaging-kit/StateHolder';
import {
  acceptImGroupInvite,
  decideImGroupJoinRequest,
  declineImGroupInvite,
  type ImOwnGroupJoinRequest,
  listImOwnGroupJoinRequests,
} from '@/im/requests/groups/joining';
import { messagingErrorText } from '@/im/session/messagingErrorText';
import type { NativeImState } from '@/im/session/nativeImState';
import { appState } from '@/platform/app-state/appState';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { t } from '@/ui/i18n/t';
import { showToast } from '@/ui/toast/toasts';
import { listRequestsOfGroups } from './listRequestsOfGroups';
import { type GroupInvitation, type GroupJoinRequest, readInvitations } from './requestRecords';

interface GroupRequestsState {
  readonly incoming: readonly GroupJoinRequest[];
  readonly own: readonly ImOwnGroupJoinRequest[];
  readonly loading: boolean;
  readonly deciding: boolean;
  readonly error: string | null;
}

/** All that stands between people and groups, for one user. One decision is made at a time. */
export class GroupRequests extends StateHolder<GroupRequestsState> {
  readonly #readAccount: () => NativeImState;
  readonly #isCurrent: () => boolean;
  #isWanted: () => boolean = () => false;
  /**
   * Number of the latest load. Closing the screen raises it too, which outdates a load under way.
   */
  #loads = 0;

  constructor(readAccount: () => NativeImState, isCurrent: () => boolean) {
    super({ incoming: [], own: [], loading: true, deciding: false, error: null });
    this.#readAccount = readAccount;
    this.#isCurrent = isCurrent;
  }

  /** Works until the screen calls what this gives. */
  readonly open = (): (() => void) => {
    let isOpen = true;
    this.#isWanted = () => isOpen && this.#isCurrent();
    void this.load();
    const stop = appState.subscribe(() => {
      if (appState.current() === 'active') void this.load();
    });
    return () => {
      isOpen = false;
      this.#loads += 1;
      stop();
    };
  };

  /** What couldn't be read stays as it was. */
  async load({ withInvitations = true } = {}): Promise<void> {
    const isWanted = this.#isWanted;
    if (!isWanted()) return;
    this.#loads += 1;
    // If load 1 is still waiting when load 2 starts, #loads is 2, so load 1 finds 1 !== 2 and
    // returns. It leaves the loading flag alone, as that now belongs to load 2.
    const load = this.#loads;
    this.change({ loading: true, error: null });
    const { groups, refreshGroupInvites, hydrateProfiles } = this.#readAccount();
    const scope = this.#openScope();
    // Settled one by one, so a failure in one list doesn't throw away the others. Without
    // invitations the first entry is undefined and counts as fulfilled.
    const [invitations, own, incoming] = await Promise.allSettled([
      withInvitations ? refreshGroupInvites({ force: true }) : undefined,
      listImOwnGroupJoinRequests(scope),
      listRequestsOfGroups(groups, scope),
    ]);
    if (!isWanted() || load !== this.#loads) return;
    this.change({ loading: false });
    if (own.status === 'fulfilled') this.change({ own: own.value });
    if (incoming.status === 'fulfilled') {
      this.change({ incoming: incoming.value });
      void hydrateProfiles(incoming.value.map(({ userId }) => userId));
    }
    // Each failure is logged, but there is one error text: if own and incoming both fail, the text
    // for incoming stays.
    for (const step of [invitations, own, incoming]) {
      if (step.status === 'fulfilled') continue;
      const operation = 'native_im_group_requests_load';
      this.#fail(step.reason, operation, 'social.groupRequestsLoadFailed');
    }
  }

  /** Looks what became of the user's own requests. */
  async follow(): Promise<void> {
    const isWanted = this.#isWanted;
    // Skipped during a decision and while the app isn't active. Unlike load, this shows no loading
    // state and leaves an earlier error in place.
    if (!isWanted() || this.getState().deciding || appState.current() !== 'active') return;
    try {
      const own = await listImOwnGroupJoinRequests(this.#openScope());
      if (isWanted()) this.change({ own });
    } catch (error) {
      if (!isWanted()) return;
      const operation = 'native_im_group_request_status';
      this.#fail(error, operation, 'social.groupRequestsLoadFailed');
    }
  }

  /** Whether the user is a member now. */
  async acceptInvitation(invitation: GroupInvitation): Promise<boolean> {
    const { recordJoinedGroup, refreshGroupInvites } = this.#readAccount();
    const { inviteId } = invitation;
    // Set inside the work below, because #decide catches errors and returns nothing. It stays
    // false when the work fails, is refused or still awaits approval.
    let isMember = false;
    await this.#decideInvitation(invitation, async (isWanted) => {
      const { status } = await acceptImGroupInvite(inviteId, this.#openScope());
      if (!isWanted()) return;
      if (status === 'awaiting_approval') {
        showToast({ message: t('social.groupInviteAwaitingApproval'), action: 'info' });
        await this.#refreshAll(isWanted);
        return;
      }
      isMember = true;
      void recordJoinedGroup();
      refreshGroupInvites({ force: true }).catch((error: unknown) =>
        captureError(error, { operation: 'native_im_invite_refresh' }),
      );
    });
    // Also false if the screen was closed meanwhile, so the caller doesn't move a user who has
    // left.
    return isMember && this.#isWanted();
  }

  declineInvitation(invitation: GroupInvitation): Promise<void> {
    return this.#decideInvitation(invitation, async (isWanted) => {
      await declineImGroupInvite(invitation.inviteId, this.#openScope());
      await this.#refreshAll(isWanted);
    });
  }

  decideRequest({ requestId }: GroupJoinRequest, action: 'approve' | 'reject'): Promise<void> {
    const texts = ['native_im_group_request_decision', 'social.groupRequestProcessFailed'] as const;
    return this.#decide(texts, async (isWanted) => {
      await decideImGroupJoinRequest(requestId, action, this.#openScope());
      // The wish is checked before each step, since the screen may close during either wait.
      if (isWanted()) await this.load();
      if (isWanted()) await this.#readAccount().refresh();
    });
  }

  async #decideInvitation(
    { inviteId }: GroupInvitation,
    work: (isWanted: () => boolean) => Promise<void>,
  ): Promise<void> {
    const invitations = readInvitations(this.#readAccount().groupInvites);
    // An invitation the account no longer lists has been dealt with, so nothing is sent.
    if (!invitations.some((invitation) => invitation.inviteId === inviteId)) return;
    const texts = ['native_im_group_invite_decision', 'social.groupInviteProcessFailed'] as const;
    await this.#decide(texts, work);
  }

  async #decide(
    [operation, fallback]: readonly [operation: string, fallback: MessageKey],
    work: (isWanted: () => boolean) => Promise<void>,
  ): Promise<void> {
    const isWanted = this.#isWanted;
    if (!isWanted() || this.getState().deciding) return;
    // Set before the first await, so a second tap already finds it and returns.
    this.change({ deciding: true });
    try {
      await work(isWanted);
    } catch (error) {
      // It may have been done all the same, or somebody else was quicker.
      await this.load();
      // Comes after the load because load begins by clearing the error, which would wipe the
      // message.
      if (isWanted()) this.#fail(error, operation, fallback);
    } finally {
      // Reset even when the visit is over, or the next visit to this object could decide nothing.
      this.change({ deciding: false });
    }
  }

  async #refreshAll(isWanted: () => boolean): Promise<void> {
    // The account is refreshed first because load reads its groups from there.
    if (isWanted()) await this.#readAccount().refresh();
    if (isWanted()) await this.load();
  }

  #fail(error: unknown, operation: string, fallback: MessageKey): void {
    captureError(error, { operation });
    this.change({ error: messagingErrorText(error, fallback) });
  }

  #openScope() {
    // Bound to the visit in which the work began, even if the screen is opened again. Only the
    // visit counts here; the app's state is checked by follow itself.
    const isWanted = this.#isWanted;
    const requireCurrent = () => {
      if (!isWanted()) throw new Error('NATIVE_IM_GROUP_REQUESTS_STALE');
    };
    return { requireCurrent };
  }
}
