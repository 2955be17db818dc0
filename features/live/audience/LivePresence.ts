import { StateHolder } from '@/features/chat-kit/StateHolder';
import type { ImLiveRoomHost } from '@/im/model/live/liveSpeakers';
import { recordsIn } from '@/im/requests/answers';
import type { listImLivePresenters } from '@/im/requests/live/microphones';
import type { readLiveHosts } from './liveHosts';

interface LivePresenceState {
  readonly hosts: readonly ImLiveRoomHost[];
  readonly presenters: ReadonlySet<string> | undefined;
}

interface LivePresencePorts {
  readonly readHosts: typeof readLiveHosts;
  readonly listPresenters: typeof listImLivePresenters;
}

/** Who holds which seat of a room, as the service says. A reading without news changes nothing. */
export class LivePresence extends StateHolder<LivePresenceState> {
  constructor(
    private readonly roomId: string,
    private readonly ports: LivePresencePorts,
  ) {
    super({ hosts: [], presenters: undefined });
  }

  async loadSeats(isValid: () => boolean, isFresh: boolean): Promise<void> {
    const hosts = await this.ports.readHosts(this.roomId, isFresh);
    const held = this.getState().hosts;
    if (isValid() && JSON.stringify(hosts) !== JSON.stringify(held)) this.change({ hosts });
  }

  async loadPresenters(isValid: () => boolean): Promise<void> {
    const records = recordsIn(await this.ports.listPresenters(this.roomId), 'presenters');
    if (!isValid()) return;
    const userIds = records.flatMap(({ userId }) => (typeof userId === 'string' ? userId : []));
    const held = this.getState().presenters;
    const isSame = held?.size === userIds.length && userIds.every((userId) => held.has(userId));
    if (!isSame) this.change({ presenters: new Set(userIds) });
  }
}
