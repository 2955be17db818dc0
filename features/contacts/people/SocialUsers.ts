import { captureError } from '@/api/log/captureError';
import { StateHolder } from '@/features/messaging-kit/StateHolder';
import { type ImRecord, toRecord } from '@/im/requests/answers';
import {
  blockImSocialUser,
  followImSocialUser,
  type ImSocialUserPage,
  listImSocialFollowers,
  listImSocialFollowingPage,
  markImSocialFollowersRead,
  unblockImSocialUser,
  unfollowImSocialUser,
} from '@/im/requests/relationships';
import type { ImRequestScope } from '@/im/requests/requestIdentity';
import { captureNativeImPresenceWriter } from '@/im/session/caches/presence';
import { invalidateNativeImPrivateAccess } from '@/im/session/caches/privateCaches';
import { messagingErrorText } from '@/im/session/messagingErrorText';
import { withoutRepeated } from './withoutRepeated';

export type SocialUsersMode = 'followers' | 'following';
export type SocialUserChange = 'follow' | 'block';

export interface SocialUsersState {
  /** In the service's order. */
  readonly users: readonly ImRecord[];
  readonly loading: boolean;
  readonly refreshing: boolean;
  readonly loadingMore: boolean;
  readonly hasMore: boolean;
  readonly message: string | null;
  /** The social uid of whoever is being followed or blocked. */
  readonly busyUid: string | null;
}

interface SocialUsersPorts {
  readonly isCurrent: () => boolean;
  /** One of `nativeImPresenceScope`. */
  readonly presenceScope: string;
  readonly refreshUnreadSummary: () => Promise<void>;
}

const PAGE_SIZE = 20;
const MAX_PAGE_SIZE = 100;

/** Who follows the user, or whom the user follows. */
export class SocialUsers extends StateHolder<SocialUsersState> {
  readonly #mode: SocialUsersMode;
  readonly #ports: SocialUsersPorts;
  readonly #scope: ImRequestScope;
  /** Raised by each new first page, and when the user leaves: what was asked before is dropped. */
  #loads = 0;
  /** Raised when the list begins anew: a later page of the last one no longer fits. */
  #lists = 0;
  /** How many the service has sent, some of them perhaps twice. */
  #offset = 0;

  constructor(mode: SocialUsersMode, ports: SocialUsersPorts) {
    super({
      users: [],
      loading: true,
      refreshing: false,
      loadingMore: false,
      hasMore: false,
      message: null,
      busyUid: null,
    });
    this.#mode = mode;
    this.#ports = ports;
    this.#scope = {
      requireCurrent: () => {
        if (!ports.isCurrent()) throw new Error('NATIVE_IM_SOCIAL_USERS_STALE');
      },
    };
  }

  /** Whenever the list comes to the front. Gives what ends it there. */
  readonly enter = (): (() => void) => {
    void this.#load();
    return () => {
      this.#loads += 1;
      this.change({ loadingMore: false });
    };
  };

  readonly retry = (): Promise<void> => this.#load();

  /** Begins at the top again. */
  readonly refresh = (): Promise<void> => this.#load({ refreshing: true, pageSize: PAGE_SIZE });

  /** The list stays where it is. */
  readonly update = (): Promise<void> => this.#load({ refreshing: true });

  readonly loadMore = async (): Promise<void> => {
    const { loading, loadingMore, hasMore } = this.getState();
    if (!this.#ports.isCurrent() || loading || loadingMore || !hasMore) return;
    const isLoadActive = this.#watch();
    const list = this.#lists;
    const isActive = () => isLoadActive() && list === this.#lists;
    this.change({ loadingMore: true });
    try {
      const page = await this.#request(PAGE_SIZE, this.#offset, isActive);
      if (!page) return;
      this.#offset += page.users.length;
      this.change({
        users: withoutRepeated([...this.getState().users, ...page.users]),
        hasMore: page.hasMore && page.users.length > 0,
      });
    } catch (error) {
      if (isActive()) this.change({ message: messagingErrorText(error, 'social.unableToLoad') });
    }
    if (isActive()) this.change({ loadingMore: false });
  };

  /** Follows or blocks a person, or ends that. */
  readonly toggle = async (person: ImRecord, change: SocialUserChange): Promise<void> => {
    const { isCurrent } = this.#ports;
    if (!isCurrent()) return;
    const socialUid = String(person.socialUid);
    const field = change === 'follow' ? 'following' : 'blocked';
    const isWanted = person[field] !== true;
    this.change({ busyUid: socialUid, message: null });
    let message: string | null = null;
    try {
      const answer = toRecord(await this.#send(socialUid, change, isWanted));
      this.#change(socialUid, { ...answer, [field]: isWanted });
    } catch (error) {
      const isFollow = change === 'follow';
      message = messagingErrorText(
        error,
        isFollow ? 'social.followUpdateFailed' : 'social.blockUpdateFailed',
      );
    }
    await this.update();
    if (!isCurrent()) return;
    // The answer may be lost, and the change be made: a block also takes the person off the list.
    const found = this.#find(socialUid);
    const isMade = found ? (found[field] === true) === isWanted : isWanted === (change === 'block');
    if (message && !isMade) this.change({ message });
    if (this.getState().busyUid === socialUid) this.change({ busyUid: null });
  };

  async #send(socialUid: string, change: SocialUserChange, isWanted: boolean): Promise<unknown> {
    const [begin, end] =
      change === 'follow'
        ? [followImSocialUser, unfollowImSocialUser]
        : [blockImSocialUser, unblockImSocialUser];
    try {
      return await (isWanted ? begin : end)(socialUid, this.#scope);
    } finally {
      // Whoever looks on: the service may have made the change.
      invalidateNativeImPrivateAccess();
    }
  }

  async #load({ refreshing = false, pageSize = this.#shownSize() } = {}): Promise<void> {
    if (!this.#ports.isCurrent()) return;
    this.#loads += 1;
    const isActive = this.#watch();
    this.change({ loading: !refreshing, refreshing, loadingMore: false, message: null });
    try {
      const page = await this.#request(pageSize, 0, isActive);
      if (!page) return;
      this.#show(page, pageSize);
      if (this.#mode === 'followers') await this.#markRead(isActive);
    } catch (error) {
      if (isActive()) this.change({ message: messagingErrorText(error, 'social.unableToLoad') });
    }
    if (isActive()) this.change({ loading: false, refreshing: false });
  }

  /** Undefined when it comes too late. */
  async #request(
    limit: number,
    offset: number,
    isActive: () => boolean,
  ): Promise<ImSocialUserPage | undefined> {
    const reportPresence = captureNativeImPresenceWriter(this.#ports.presenceScope);
    const list = this.#mode === 'followers' ? listImSocialFollowers : listImSocialFollowingPage;
    const page = await list(limit, offset, this.#scope);
    if (!isActive()) return undefined;
    reportPresence(page.users);
    return page;
  }

  async #markRead(isActive: () => boolean): Promise<void> {
    try {
      await markImSocialFollowersRead(this.#scope);
      await this.#ports.refreshUnreadSummary();
    } catch (error) {
      if (isActive()) captureError(error, { operation: 'native_im_mark_followers_read' });
    }
  }

  /** A long list keeps what was loaded behind the new page, so that nobody loses their place. */
  #show({ users, hasMore }: ImSocialUserPage, pageSize: number): void {
    const rest = pageSize === MAX_PAGE_SIZE && hasMore ? this.#heldBehind(users) : [];
    if (rest.length > 0) {
      const all = withoutRepeated([...users, ...rest]);
      // Some may have come or gone since: whoever is sent twice does no harm, whoever is left out does.
      this.#offset = all.filter((person) => this.#isListed(person)).length;
      this.change({ users: all });
      return;
    }
    this.#lists += 1;
    this.#offset = users.length;
    this.change({ users, hasMore, loadingMore: false });
  }

  #heldBehind(page: readonly ImRecord[]): readonly ImRecord[] {
    const held = this.getState().users;
    const uids = new Set(page.map(({ socialUid }) => socialUid));
    const seam = held.findLastIndex(({ socialUid }) => uids.has(socialUid));
    return seam === -1 ? [] : held.slice(seam + 1);
  }

  /** Whoever follows or is followed no longer stays on the screen, but not in the service's list. */
  #isListed({ following, follower }: ImRecord): boolean {
    return (this.#mode === 'followers' ? follower : following) !== false;
  }

  /** As much as one request can bring of what is shown. */
  #shownSize(): number {
    return Math.min(MAX_PAGE_SIZE, Math.max(PAGE_SIZE, this.getState().users.length));
  }

  #watch(): () => boolean {
    const load = this.#loads;
    return () => load === this.#loads && this.#ports.isCurrent();
  }

  #find(socialUid: string): ImRecord | undefined {
    return this.getState().users.find((person) => person.socialUid === socialUid);
  }

  #change(socialUid: string, changes: ImRecord): void {
    const { users } = this.getState();
    this.change({
      users: users.map((person) =>
        person.socialUid === socialUid ? { ...person, ...changes } : person,
      ),
    });
  }
}
