/*
 * Keeps the edited title and cover of a live room apart from the saved room until save sends them.
 * A save checks the state, uploads a new cover if there is one, and returns the parsed room for
 * the caller to take over. Failures end up as text in the state rather than being thrown.
 */
import { StateHolder } from '@/features/messaging-kit/StateHolder';
import { isValidNativeLiveTitle } from '@/im/model/live/liveCreation';
import { type ImLiveRoomAccess, parseImLiveRoomAccess } from '@/im/model/live/liveRoomAccess';
import { isFilledText } from '@/im/requests/answers';
import type { updateImLiveRoom, uploadImLiveRoomCover } from '@/im/requests/live/rooms';
import { t } from '@/ui/i18n/t';
import { liveFailureText } from '../broadcast/liveFailure';

interface LiveDetailsState {
  readonly title: string;
  /** Undefined while the cover stays as it is, null for none from now on, else the new file. */
  readonly cover: string | null | undefined;
  readonly isPicking: boolean;
  readonly isSaving: boolean;
  readonly error: string | null;
}

interface LiveDetailsPorts {
  readonly isCurrent: () => boolean;
  readonly update: typeof updateImLiveRoom;
  readonly uploadCover: typeof uploadImLiveRoomCover;
}

/** Title and cover of a room, as its host changes them. */
export class LiveDetails extends StateHolder<LiveDetailsState> {
  constructor(
    private readonly room: ImLiveRoomAccess,
    private readonly ports: LiveDetailsPorts,
  ) {
    super({ title: room.name, cover: undefined, isPicking: false, isSaving: false, error: null });
  }

  readonly setTitle = (title: string): void => this.change({ title });
  readonly setPicking = (isPicking: boolean): void => this.change({ isPicking });
  /** Taking away what isn't there changes nothing. */
  readonly setCover = (uri: string | null): void =>
    this.change({ cover: uri ?? (this.room.coverUri ? null : undefined) });

  /**
   * Spaces at the ends don't count: for a room named Songs, the same title with a trailing space
   * and an untouched cover is no change.
   */
  hasChanged({ title, cover }: LiveDetailsState = this.getState()): boolean {
    return title.trim() !== this.room.name || cover !== undefined;
  }

  /** Undefined when nothing was saved, or nobody waits for it any more. */
  readonly save = async (): Promise<ImLiveRoomAccess | undefined> => {
    const { isCurrent } = this.ports;
    const { title, isPicking, isSaving } = this.getState();
    // While a file is being picked or a save runs, a further call does nothing, so two saves can't
    // overlap.
    if (!this.hasChanged() || isPicking || isSaving || !isCurrent()) return undefined;
    const name = title.trim();
    if (!isValidNativeLiveTitle(name)) {
      this.change({ error: t('social.liveTitleInvalid') });
      return undefined;
    }
    this.change({ isSaving: true, error: null });
    try {
      const room = parseImLiveRoomAccess(await this.send(name));
      // An answer that can't be parsed goes the same way as a failed request and is shown as such.
      if (!room) throw new Error('LIVE_ROOM_ANSWER_INVALID');
      return isCurrent() ? room : undefined;
    } catch (error) {
      // Once the scope has changed, the error is dropped, as it would concern a room that is no
      // longer shown.
      if (isCurrent())
        this.change({ error: liveFailureText(error, 'social.liveDetailsSaveFailed') });
      return undefined;
    } finally {
      // Runs after every outcome of the try, including its returns; otherwise saving would stay
      // blocked.
      this.change({ isSaving: false });
    }
  };

  private async send(name: string): Promise<unknown> {
    const { ports } = this;
    const { id } = this.room;
    const { cover } = this.getState();
    // Given to the requests so that they can stop when the scope has changed. What it throws ends
    // in the catch of save.
    const requireCurrent = () => {
      if (!ports.isCurrent()) throw new Error('Live metadata scope changed');
    };
    const scope = { requireCurrent };
    // Without a new file a single update is enough. Null goes out as an empty text, while
    // undefined gives no cover value.
    if (!cover) {
      const coverUri = cover === null ? '' : undefined;
      return (await ports.update(id, name, { coverUri, scope })).room;
    }
    const { room, url } = await ports.uploadCover(id, cover, { name, scope });
    // The upload may already answer with the updated room. Only when it gives just a usable url
    // does a second request store title and cover.
    if (room || !isFilledText(url)) return room;
    return (await ports.update(id, name, { coverUri: url, scope })).room;
  }
}
