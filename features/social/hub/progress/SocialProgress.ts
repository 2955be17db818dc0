import { StateHolder } from '@/features/messaging-kit/StateHolder';
import {
  getImSocialLeaderboard,
  getImSocialStatus,
  setImSocialAvatarFrame,
} from '@/im/requests/socialStatus';
import { LatestWork } from '@/platform/queue/LatestWork';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { type ImSocialStatus, parseSocialStatus, type SocialFrame } from '../socialStatus';
import { parseLeaderboard, type SocialLeader } from './leaderboard';

export interface SocialProgressState {
  readonly status: ImSocialStatus | undefined;
  readonly leaderboard: readonly SocialLeader[] | undefined;
  /** Of the last deed, with what is said where it tells nothing itself. */
  readonly failure: { readonly error: unknown; readonly fallback: MessageKey } | undefined;
  readonly refreshing: boolean;
  /** The key of the frame that is being put on. */
  readonly choosing: string | undefined;
}

/** How far the user has come in the invitation campaign, and which frame they wear. */
export class SocialProgress extends StateHolder<SocialProgressState> {
  readonly #isCurrent: () => boolean;
  readonly #loads = new LatestWork();

  constructor(isCurrent: () => boolean) {
    super({
      status: undefined,
      leaderboard: undefined,
      failure: undefined,
      refreshing: false,
      choosing: undefined,
    });
    this.#isCurrent = isCurrent;
  }

  /** Gives what drops the load again. */
  readonly enter = (): (() => void) => {
    void this.load();
    return this.#dropLoad;
  };

  readonly load = async (refreshing = false): Promise<void> => {
    if (!this.#isCurrent()) return;
    const isWanted = this.#loads.begin(this.#isCurrent);
    this.change({ refreshing, failure: undefined });
    try {
      const [status, leaderboard] = await Promise.all([
        getImSocialStatus().then(parseSocialStatus),
        getImSocialLeaderboard().then(parseLeaderboard),
      ]);
      if (isWanted()) this.change({ status, leaderboard });
    } catch (error) {
      if (isWanted()) this.change({ failure: { error, fallback: 'social.unableToLoad' } });
    }
    if (isWanted()) this.change({ refreshing: false });
  };

  /** The mark moves once the service tells which frame is worn. */
  readonly chooseFrame = async ({ key, unlocked }: SocialFrame): Promise<void> => {
    if (!unlocked || this.getState().choosing !== undefined || !this.#isCurrent()) return;
    this.change({ choosing: key, failure: undefined });
    try {
      await setImSocialAvatarFrame(key);
      const status = parseSocialStatus(await getImSocialStatus());
      if (!this.#isCurrent()) return;
      // A load that began earlier may still tell of the old frame.
      this.#dropLoad();
      this.change({ status });
    } catch (error) {
      if (!this.#isCurrent()) return;
      this.change({ failure: { error, fallback: 'social.sendFailed' } });
    }
    this.change({ choosing: undefined });
  };

  readonly #dropLoad = (): void => {
    this.#loads.end();
    this.change({ refreshing: false });
  };
}
