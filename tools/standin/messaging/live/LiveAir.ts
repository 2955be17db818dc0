import type { Conditions } from '../../conditions';
import type { MediaServer } from '../../media/MediaServer';
import { ApiCode, ApiRefusal } from '../../wallet-core/envelope';
import type { Person } from '../people/People';
import type { LiveRoom } from './LiveRoom';

type BroadcastStatus = LiveRoom['status'] | 'paused';

/** What comes out of the rooms: who is there, who may send, and whether anybody does. */
export class LiveAir {
  /** How long a host stays on air without a sign of life, and how long in silence; in milliseconds. */
  leaseTime = 90_000;
  pauseTime = 10_000;

  constructor(
    private readonly conditions: Conditions,
    private readonly media: MediaServer,
  ) {}

  statusOf(room: LiveRoom): BroadcastStatus {
    const { leaseEndsAt = Number.POSITIVE_INFINITY } = room;
    if (leaseEndsAt <= this.conditions.now()) this.endLease(room);
    if (room.status !== 'live') return room.status;
    const { silence } = this.media.room(room.id);
    return this.isThere(room, room.host) && silence > this.pauseTime ? 'paused' : 'live';
  }

  isThere({ id }: LiveRoom, { userId }: Person): boolean {
    return this.media.room(id).has(userId);
  }

  presentIds({ id }: LiveRoom): string[] {
    return this.media.room(id).userIds;
  }

  renewLease(room: LiveRoom): void {
    room.leaseEndsAt = this.conditions.now() + this.leaseTime;
  }

  /** A host who comes too late has to begin anew. */
  keepAlive(room: LiveRoom): void {
    if (!['live', 'paused'].includes(this.statusOf(room))) {
      throw new ApiRefusal(409, ApiCode.refused, 'The broadcast has ended');
    }
    this.renewLease(room);
  }

  /** As after a long silence of the host's phone. */
  endLease(room: LiveRoom): void {
    room.leaseEndsAt = 0;
    if (room.status === 'live') room.status = 'waiting';
  }

  admit(room: LiveRoom, person: Person) {
    if (room.status === 'ended') throw new ApiRefusal(404, ApiCode.missing, 'The room is closed');
    return this.media.grant(room.id, person.userId, room.stage.rightsOf(person));
  }

  permit(room: LiveRoom, person: Person): void {
    this.media.room(room.id).permit(person.userId, room.stage.rightsOf(person));
  }

  shutOut(room: LiveRoom, person: Person): void {
    room.banned.add(person);
    this.media.room(room.id).expel(person.userId);
  }

  close(room: LiveRoom): void {
    this.media.room(room.id).end();
  }
}
