/*
 * Keeps the list of a room's presenters beside the people present, and adds or removes one
 * presenter at a time. Loading reads the roster and the presence together and merges them into
 * memberIds; toggling sends the change, then reads the roster again. The service's answer, not a
 * local guess, therefore decides who is shown as presenter and how many there may be.
 */
import { recordsIn } from '@/im/requests/answers';
import type { listImLivePresenters, updateImLivePresenter } from '@/im/requests/live/microphones';
import type { getImLivePresence } from '@/im/requests/live/rooms';
import { LIVE_PRESENTER_LIMIT } from '@/im/rtc/media/liveLimits';
import { IDLE_WORK, SheetWork, type SheetWorkState } from './SheetWork';
import { textsIn } from './textsIn';

interface LivePresentersState extends SheetWorkState {
  /** Presenters first, then whoever else is in the room. */
  readonly memberIds: readonly string[];
  readonly presenterIds: readonly string[];
  readonly limit: number;
}

interface LivePresentersPorts {
  readonly isCurrent: () => boolean;
  readonly list: typeof listImLivePresenters;
  readonly update: typeof updateImLivePresenter;
  readonly readPresence: typeof getImLivePresence;
}

/** Who may sit among a room's hosts. */
export class LivePresenters extends SheetWork<LivePresentersState> {
  constructor(
    private readonly roomId: string,
    private readonly creatorUserId: string,
    private readonly ports: LivePresentersPorts,
  ) {
    // Begins as loading, so the empty lists aren't mistaken for an answer before load() has run.
    const nobody = { memberIds: [], presenterIds: [], limit: LIVE_PRESENTER_LIMIT };
    super({ ...IDLE_WORK, ...nobody, isLoading: true }, ports.isCurrent);
  }

  load(): Promise<void> {
    return this.loadLatest(async () => {
      // Asked side by side; if either fails, the whole load fails and neither half is shown.
      const [roster, presence] = await Promise.all([
        this.readRoster(),
        this.ports.readPresence(this.roomId),
      ]);
      const active = textsIn(presence.activeUserIds);
      // A Set keeps the first place of a repeated id: presenters a, b and active b, c give a, b,
      // c.
      return { ...roster, memberIds: [...new Set([...roster.presenterIds, ...active])] };
    });
  }

  readonly toggle = async (userId: string): Promise<void> => {
    // The creator's place is fixed, so no request is made for them.
    if (userId === this.creatorUserId) return;
    await this.changeUser(userId, 'social.livePresenterFailed', async () => {
      const isPresenter = this.getState().presenterIds.includes(userId);
      await this.ports.update(this.roomId, userId, !isPresenter);
      const roster = await this.readRoster();
      // Leaves memberIds alone: somebody just removed keeps their place in the list until the next
      // load.
      if (this.isCurrent()) this.change(roster);
    });
  };

  private async readRoster() {
    const answer = await this.ports.list(this.roomId);
    const records = recordsIn(answer, 'presenters');
    // The text '6' becomes 6, while a missing value becomes NaN and falls back to
    // LIVE_PRESENTER_LIMIT, as 2.5 does.
    const limit = Number(answer.limit);
    return {
      presenterIds: textsIn(records.map(({ userId }) => userId)),
      limit: Number.isSafeInteger(limit) ? limit : LIVE_PRESENTER_LIMIT,
    };
  }
}
