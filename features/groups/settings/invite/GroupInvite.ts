/*
 * Keeps the state of a picker in which the user chooses followed people and invites them into one
 * group. `load` adds a page of contacts and marks those already in the group, `toggle` edits the
 * selection out of the loaded candidates, and `send` reads membership anew before it invites the
 * selection. Both requests go through `#run`, which keeps their AbortController in `#flight` and
 * reports a failure only while that controller is the current one. `start` fetches the first page,
 * and the function it returns must be called to end whatever still runs.
 */
import '@/ui/i18n/messages/groupInvite';
import { captureError } from '@/api/log/captureError';
import { StateHolder } from '@/features/messaging-kit/StateHolder';
import { abortError } from '@/im/requests/abortError';
import { type ImRecord, isFilledText } from '@/im/requests/answers';
import { inviteImGroupUser } from '@/im/requests/groups/joinPreview';
import { listImSelectedGroupMembers } from '@/im/requests/groups/members';
import { listImSocialFollowingPage } from '@/im/requests/relationships';
import type { ImRequestScope } from '@/im/requests/requestIdentity';
import { captureNativeImPresenceWriter } from '@/im/session/caches/presence';
import { groupMemberReadFailure } from '@/im/session/groups/groupReadFailure';
import { t } from '@/ui/i18n/t';
import { showToast } from '@/ui/toast/toasts';

/** Somebody whom the user follows. */
export interface FollowedUser extends ImRecord {
  readonly userId: string;
}

export interface GroupInviteCandidate {
  readonly user: FollowedUser;
  readonly member: boolean;
}

export interface GroupInviteState {
  /**
   * One entry for each `userId`, and no more than MAX_CANDIDATES of them after a load.
   */
  readonly candidates: readonly GroupInviteCandidate[];
  /**
   * Holds the user records themselves, so somebody stays selected after their candidate has been
   * cut from the list.
   */
  readonly selected: readonly FollowedUser[];
  /**
   * How many contacts the loads have gone through. It isn't `candidates.length`, because it goes
   * on growing when old candidates are cut off.
   */
  readonly offset: number;
  readonly hasMore: boolean;
  readonly loading: boolean;
  readonly busy: boolean;
  /**
   * A message key that the sheet translates. It stays until the next load or send begins.
   */
  readonly error:
    | 'social.groupInviteEligibilityFailed'
    | 'social.groupInviteFailed'
    | 'social.groupInviteSelectionLimit'
    | null;
}

interface GroupInvitePorts {
  readonly groupId: string;
  readonly presenceScope: string;
  readonly isCurrent: () => boolean;
}

export const MAX_INVITED = 50;
/**
 * Both the size that is asked for and the largest page that is accepted as an answer.
 */
const PAGE_SIZE = 50;
const MAX_CANDIDATES = 300;
/**
 * Leaves out `loading`, `busy` and `error`, so merging it into the state during a request doesn't
 * end that request's progress.
 */
const NOBODY = { candidates: [], selected: [], offset: 0, hasMore: false } as const;

/** Whom the user picks to be invited into a group. Loads and sends never overlap. */
export class GroupInvite extends StateHolder<GroupInviteState> {
  readonly #ports: GroupInvitePorts;
  /**
   * Its identity counts as well as its signal: a task is live as long as its own controller is the
   * one held here. It isn't cleared when a task ends normally.
   */
  #flight: AbortController | undefined;

  constructor(ports: GroupInvitePorts) {
    super({ ...NOBODY, loading: false, busy: false, error: null });
    this.#ports = ports;
  }

  /** Gives the function that ends it. */
  start(): () => void {
    // With a reset, a renewed start begins at offset 0 and replaces the candidates. The selection
    // is kept, apart from those found to be members.
    void this.load(true);
    return () => {
      this.#flight?.abort();
      // Makes the running task stale, so its abort is neither logged nor shown as an error. A
      // stale task doesn't clear its own progress flag either, hence the change below; without it
      // the next `load` would return at once.
      this.#flight = undefined;
      this.change({ loading: false, busy: false });
    };
  }

  async load(reset = false): Promise<void> {
    const { loading, busy, offset: loaded } = this.getState();
    // `#run` sets the flag before its first await, so a second call made straight after the first
    // is already turned away here.
    if (loading || busy) return;
    const offset = reset ? 0 : loaded;
    const reportPresence = captureNativeImPresenceWriter(this.#ports.presenceScope);
    await this.#run('loading', async (flight) => {
      const page = listImSocialFollowingPage(PAGE_SIZE, offset, flight);
      const { users, hasMore } = await this.#read(page, flight);
      // An empty page is accepted only as the end of the list. With no users and `hasMore` true
      // the offset would not move, and each further load would ask for the same page again.
      const isBounded = users.length <= PAGE_SIZE && (users.length > 0 || !hasMore);
      if (!isBounded || !users.every(isFollowedUser)) {
        throw new Error('Invalid bounded invitation contacts');
      }
      reportPresence(users);
      const members = await this.#readMembers(users, flight);
      const held = reset ? [] : this.getState().candidates;
      // Keyed by `userId`, so a person who turns up again on a later page gets a fresh entry in
      // their old place instead of a second row.
      const candidates = new Map(held.map((candidate) => [candidate.user.userId, candidate]));
      for (const user of users) {
        candidates.set(user.userId, { user, member: members.has(user.userId) });
      }
      this.#drop(members);
      // The negative slice keeps the latest entries. After seven full pages of different people
      // 350 are known, the first 50 are cut, and `offset` still becomes 350, so the next page
      // follows on correctly.
      this.change({
        candidates: [...candidates.values()].slice(-MAX_CANDIDATES),
        offset: offset + users.length,
        hasMore,
      });
    });
  }

  /** `memberIds` are those whom the page knows to be in the group. */
  toggle(userId: string, memberIds: ReadonlySet<string>): void {
    const { busy, candidates, selected } = this.getState();
    // Picking goes on during a load but not during a send, which works through the selection it
    // took at its start.
    if (busy || !this.#ports.isCurrent()) return;
    // Looked up in the selection before the candidates, so that somebody no longer among the
    // candidates can still be taken out.
    if (selected.some((user) => user.userId === userId)) {
      this.change({ selected: selected.filter((user) => user.userId !== userId) });
      return;
    }
    const candidate = candidates.find(({ user }) => user.userId === userId);
    const isOpen = candidate && !candidate.member && candidate.user.blocked !== true;
    if (!isOpen || memberIds.has(userId)) return;
    // Those the page knows to be members don't count towards the limit and leave the selection
    // here. With 50 selected, 2 of them members, 48 remain and one more still fits.
    const others = selected.filter((user) => !memberIds.has(user.userId));
    if (others.length >= MAX_INVITED) this.change({ error: 'social.groupInviteSelectionLimit' });
    else this.change({ selected: [...others, candidate.user] });
  }

  /** One invitation after the other; whoever has got theirs leaves the selection. */
  async send(onDone: () => void): Promise<void> {
    const { loading, busy, selected } = this.getState();
    if (loading || busy || selected.length === 0) return;
    const { groupId } = this.#ports;
    await this.#run('busy', async (flight) => {
      // Membership may have changed since the candidates were loaded, so it is read again. Whoever
      // has joined meanwhile is marked and dropped instead of invited.
      const members = await this.#readMembers(selected, flight);
      this.#drop(members);
      const candidates = this.getState().candidates.map((candidate) =>
        members.has(candidate.user.userId) ? { ...candidate, member: true } : candidate,
      );
      this.change({ candidates });
      const invited = selected.filter(({ userId }) => !members.has(userId));
      for (const { userId } of invited) {
        // The first failure ends the loop. If the second of three fails, the first has already
        // left the selection and the other two stay, so another `send` goes to just those two.
        await inviteImGroupUser(groupId, userId, flight);
        flight.requireCurrent();
        this.#drop(new Set([userId]));
      }
      // When everybody turned out to be a member nothing was sent, so there is no toast, yet
      // `onDone` still runs.
      if (invited.length > 0) showToast({ message: t('social.groupInvitesSent') });
      onDone();
    });
  }

  /**
   * Runs one task under a new controller and raises the given progress flag meanwhile. A failed
   * task is turned into state here, so callers don't get its rejection.
   */
  async #run(
    progress: 'loading' | 'busy',
    task: (flight: Required<ImRequestScope>) => Promise<void>,
  ): Promise<void> {
    const { isCurrent } = this.#ports;
    if (!isCurrent()) return;
    const controller = new AbortController();
    this.#flight = controller;
    const isLive = () => this.#flight === controller && isCurrent();
    const requireCurrent = () => {
      if (!isLive()) throw abortError('NATIVE_IM_GROUP_INVITE_STALE');
    };
    this.change({ [progress]: true, error: null });
    try {
      await task({ signal: controller.signal, requireCurrent });
    } catch (error) {
      // A failure that arrives after the end, or after the scope has changed, is dropped without a
      // log entry or a message.
      if (isLive()) {
        captureError(error, { operation: FAILURES[progress].operation });
        this.change({ error: FAILURES[progress].key });
      }
    }
    if (isLive()) this.change({ [progress]: false });
  }

  /** Only a refused read tells that the group is closed to the user. */
  async #read<T>(answer: Promise<T>, { requireCurrent }: ImRequestScope): Promise<T> {
    try {
      return await answer;
    } catch (error) {
      // Comes before the state is touched: a late refusal throws the stale error here and can't
      // empty the list of a newer task.
      requireCurrent();
      // Also sets the offset back to 0, so a later plain `load` starts from the first contact. The
      // error is thrown on, and `#run` sets the message.
      if (groupMemberReadFailure(error) === 'denied') this.change(NOBODY);
      throw error;
    }
  }

  async #readMembers(
    users: readonly FollowedUser[],
    flight: Required<ImRequestScope>,
  ): Promise<ReadonlySet<string>> {
    if (users.length === 0) return new Set();
    // Asks for each id once, even if a page names somebody twice.
    const ids = [...new Set(users.map(({ userId }) => userId))];
    const answer = listImSelectedGroupMembers(this.#ports.groupId, ids, flight.signal);
    const members = await this.#read(answer, flight);
    flight.requireCurrent();
    return new Set(members.map(({ userId }) => userId));
  }

  #drop(userIds: ReadonlySet<string>): void {
    const { selected } = this.getState();
    this.change({ selected: selected.filter(({ userId }) => !userIds.has(userId)) });
  }
}

/**
 * Keyed by the progress flag, so `#run` finds the log operation and the message for the kind of
 * task that failed.
 */
const FAILURES = {
  loading: {
    operation: 'native_im_group_invite_contacts',
    key: 'social.groupInviteEligibilityFailed',
  },
  busy: { operation: 'native_im_group_invite', key: 'social.groupInviteFailed' },
} as const;

function isFollowedUser(user: ImRecord): user is FollowedUser {
  return isFilledText(user.userId);
}
