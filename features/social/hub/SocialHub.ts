/*
 * Loads both relationship counts and the social status into one observable state. Each load asks
 * for all three at once and stores them together or not at all. `isCurrent` guards every step, so
 * an answer for an ended session changes nothing.
 */
import { StateHolder } from '@/features/messaging-kit/StateHolder';
import { listImSocialFollowers, listImSocialFollowing } from '@/im/requests/relationships';
import { getImSocialStatus } from '@/im/requests/socialStatus';
import { type ImSocialStatus, parseSocialStatus } from './socialStatus';

export interface SocialHubState {
  readonly counts: { readonly following: number; readonly followers: number };
  readonly status: ImSocialStatus | undefined;
  readonly loading: boolean;
  readonly refreshing: boolean;
  /** Why the last load brought nothing. */
  readonly failure: unknown;
}

/** What the hub tells of one session's user. */
export class SocialHub extends StateHolder<SocialHubState> {
  readonly #isCurrent: () => boolean;

  constructor(isCurrent: () => boolean) {
    super({
      counts: { following: 0, followers: 0 },
      status: undefined,
      loading: true,
      refreshing: false,
      failure: null,
    });
    this.#isCurrent = isCurrent;
  }

  readonly load = async (isPulled = false): Promise<void> => {
    if (!this.#isCurrent()) return;
    // A pull shows the refresh control, any other load the loading row; both clear the earlier
    // failure.
    this.change({ ...(isPulled ? { refreshing: true } : { loading: true }), failure: null });
    try {
      // One rejected request rejects the whole group, so counts and status are never taken from
      // different loads.
      const [following, { users: followers }, status] = await Promise.all([
        listImSocialFollowing(),
        listImSocialFollowers(),
        getImSocialStatus().then(parseSocialStatus),
      ]);
      if (!this.#isCurrent()) return;
      this.change({
        counts: { following: following.length, followers: followers.length },
        status,
      });
    } catch (failure) {
      if (!this.#isCurrent()) return;
      // Only the failure is set, so earlier counts and status stay on show.
      this.change({ failure });
    }
    // Reached after success and failure alike, and ends whichever flag was raised.
    this.change({ loading: false, refreshing: false });
  };
}
