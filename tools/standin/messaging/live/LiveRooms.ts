import type { Conditions } from '../../conditions';
import type { Groups } from '../groups/Groups';
import type { Notices } from '../people/Notices';
import type { People, Person } from '../people/People';
import type { Relationships } from '../people/Relationships';
import type { LiveInbox } from './LiveInbox';
import { type LiveRoom, typeOf } from './LiveRoom';

/** Who is on air. Whoever follows the host, or is in one of the groups, hears of it. */
export class LiveRooms {
  private readonly rooms: LiveRoom[] = [];

  constructor(
    private readonly conditions: Conditions,
    private readonly people: People,
    private readonly relationships: Relationships,
    private readonly groups: Groups,
    private readonly inbox: LiveInbox,
    private readonly notices: Notices,
  ) {}

  start(host: Person, name: string, groupIds: readonly string[] = []): LiveRoom {
    const room: LiveRoom = {
      id: `room${this.rooms.length + 1}`,
      name,
      host,
      groupIds,
      startedAt: this.conditions.now(),
      isOnAir: true,
    };
    this.rooms.push(room);
    for (const person of this.people.list().filter((other) => this.hears(other, room))) {
      this.inbox.add(person, room);
      this.notices.send(person, {
        type: groupIds.length > 0 ? 'im.live.group' : 'im.live.public',
        title: host.nickname,
        body: name,
        roomId: room.id,
      });
    }
    return room;
  }

  end(room: LiveRoom): void {
    room.isOnAir = false;
  }

  /** Whether the person can go on air for the group. */
  describeGroup({ userId }: Person, groupId: string) {
    const group = this.groups.get(groupId);
    const { role } = group.requireMember(userId);
    const canHost = group.isManager(userId, 'activities');
    return { groupId, role, canHost, memberCount: group.members.size };
  }

  listFor(person: Person) {
    return this.rooms.map((room) => ({
      id: room.id,
      name: room.name,
      type: typeOf(room),
      visibility: 'public',
      broadcastMode: 'video',
      broadcastStatus: room.isOnAir ? 'live' : 'ended',
      creatorUserId: room.host.userId,
      sourceGroupId: room.groupIds[0],
      sourceGroupIds: room.groupIds,
      followedByViewer: this.relationships.follows(person, room.host),
      startedAt: new Date(room.startedAt).toISOString(),
    }));
  }

  private hears(person: Person, { host, groupIds }: LiveRoom): boolean {
    if (person === host) return false;
    if (groupIds.length === 0) return this.relationships.follows(person, host);
    return groupIds.some((id) => this.groups.get(id).members.has(person.userId));
  }
}
