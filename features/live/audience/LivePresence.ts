/*
 * Holds a room's hosts and presenters, each filled by its own load method. The caller's isValid is
 * asked after the await, so a reading that has gone stale is dropped without touching the state.
 * Seats built elsewhere pass through keep, which remembers the last result outside the state for
 * the next comparison.
 */
import { StateHolder } from '@/features/messaging-kit/StateHolder';
import type { ImLiveRoomHost } from '@/im/model/live/liveSpeakers';
import { recordsIn } from '@/im/requests/answers';
import type { listImLivePresenters } from '@/im/requests/live/microphones';
import type { LiveSeat } from '../stage/liveSeat';
import { keepSeats } from './buildSeats';
import { keepSame } from './keepSame';
import type { readLiveHosts } from './liveHosts';

interface LivePresenceState {
  readonly hosts: readonly ImLiveRoomHost[];
  /**
   * Undefined until the first reading; an empty set means that it was read and nobody presents.
   */
  readonly presenters: ReadonlySet<string> | undefined;
}

interface LivePresencePorts {
  readonly readHosts: typeof readLiveHosts;
  readonly listPresenters: typeof listImLivePresenters;
}

/** Who holds which seat of a room, as the service says. A reading without news changes nothing. */
export class LivePresence extends StateHolder<LivePresenceState> {
  private seats: readonly LiveSeat[] = [];

  constructor(
    private readonly roomId: string,
    private readonly ports: LivePresencePorts,
  ) {
    super({ hosts: [], presenters: undefined });
  }

  /** Takes the place of the seats of before as far as anything has changed. */
  keep(built: readonly LiveSeat[]): readonly LiveSeat[] {
    this.seats = keepSeats(this.seats, built);
    return this.seats;
  }

  async loadSeats(isValid: () => boolean, isFresh: boolean): Promise<void> {
    const hosts = await this.ports.readHosts(this.roomId, isFresh);
    if (isValid()) this.change({ hosts: keepSame(this.getState().hosts, hosts) });
  }

  async loadPresenters(isValid: () => boolean): Promise<void> {
    const records = recordsIn(await this.ports.listPresenters(this.roomId), 'presenters');
    if (!isValid()) return;
    const userIds = records.flatMap(({ userId }) => (typeof userId === 'string' ? userId : []));
    const held = this.getState().presenters;
    // Order doesn't count: a held set of a and b against the list b, a changes nothing. Before the
    // first reading the size is undefined, so even an empty list is stored.
    const isSame = held?.size === userIds.length && userIds.every((userId) => held.has(userId));
    if (!isSame) this.change({ presenters: new Set(userIds) });
  }
}
