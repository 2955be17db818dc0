import type { Conditions } from '../../conditions';
import { ApiCode, ApiRefusal } from '../../wallet-core/envelope';
import type { Groups } from '../groups/Groups';
import type { Notices } from '../people/Notices';
import type { People, Person } from '../people/People';
import type { Relationships } from '../people/Relationships';
import type { LiveInbox } from './LiveInbox';
import { type LiveRoom, typeOf } from './LiveRoom';

type RoomTerms = Pick<LiveRoom, 'name'> &
  Partial<Pick<LiveRoom, 'groupIds' | 'visibility' | 'broadcastMode' | 'categoryId'>>;

type Category = { id: string; nameZh: string; nameEn: string };

/** Who is on air. Whoever follows the host, or is in one of the groups, hears of it. */
export class LiveRooms {
  /** Null for an older service, which knows none. */
  categories: readonly Category[] | null = [
    { id: 'music', nameZh: '音乐', nameEn: 'Music' },
    { id: 'talk', nameZh: '聊天', nameEn: 'Talk' },
  ];
  /** How many followers a room of one's own takes. */
  followersNeeded = 0;
  readonly capabilities = { multipleSourceGroups: false, personalFriendsVisibility: true };
  private readonly rooms: LiveRoom[] = [];

  constructor(
    private readonly conditions: Conditions,
    private readonly people: People,
    private readonly relationships: Relationships,
    private readonly groups: Groups,
    private readonly inbox: LiveInbox,
    private readonly notices: Notices,
  ) {}

  /** A room that waits for its host. */
  create(host: Person, terms: RoomTerms): LiveRoom {
    const room: LiveRoom = {
      id: `room${this.rooms.length + 1}`,
      host,
      groupIds: [],
      visibility: 'public',
      broadcastMode: 'video',
      ...terms,
      createdAt: this.conditions.now(),
      status: 'waiting',
      audience: { active: 1, viewers: 0 },
    };
    this.rooms.push(room);
    return room;
  }

  start(host: Person, name: string, groupIds: readonly string[] = []): LiveRoom {
    const room = this.create(host, { name, groupIds });
    this.goOnAir(room);
    return room;
  }

  goOnAir(room: LiveRoom): void {
    const { id: roomId, host, name, groupIds } = room;
    room.status = 'live';
    room.startedAt = this.conditions.now();
    for (const person of this.people.list().filter((other) => this.hears(other, room))) {
      this.inbox.add(person, room);
      this.notices.send(person, {
        type: groupIds.length > 0 ? 'im.live.group' : 'im.live.public',
        title: host.nickname,
        body: name,
        roomId,
      });
    }
  }

  end(room: LiveRoom): void {
    room.status = 'ended';
  }

  get(roomId: string): LiveRoom {
    const room = this.rooms.find(({ id }) => id === roomId);
    if (!room) throw new ApiRefusal(404, ApiCode.missing, 'No such room');
    return room;
  }

  hostedBy(host: Person): LiveRoom[] {
    return this.rooms.filter((room) => room.host === host && room.status !== 'ended');
  }

  /** Whether the person can go on air, for the group if one is named. */
  describeEligibility(person: Person, groupId: string | null) {
    if (groupId !== null) return { group: this.describeGroup(person, groupId) };
    const followers = this.people
      .list()
      .filter((other) => this.relationships.follows(other, person)).length;
    return {
      personalEligible: followers >= this.followersNeeded,
      personalFollowerCount: followers,
      capabilities: this.capabilities,
    };
  }

  describe(room: LiveRoom, person: Person) {
    const { host, groupIds, status, startedAt, createdAt, audience, ...told } = room;
    return {
      ...told,
      type: typeOf(room),
      broadcastStatus: status,
      creatorUserId: host.userId,
      sourceGroupId: groupIds[0],
      sourceGroupIds: groupIds,
      sourceGroupName: groupIds[0] && this.groups.get(groupIds[0]).terms.name,
      followedByViewer: this.relationships.follows(person, host),
      canHost: host === person,
      startedAt: startedAt && new Date(startedAt).toISOString(),
      createdAt: new Date(createdAt).toISOString(),
    };
  }

  listFor(person: Person) {
    return this.rooms
      .filter((room) => this.isOpenTo(person, room))
      .map((room) => this.describe(room, person));
  }

  private describeGroup({ userId }: Person, groupId: string) {
    const group = this.groups.get(groupId);
    const { role } = group.requireMember(userId);
    const canHost = group.isManager(userId, 'activities');
    return { groupId, role, canHost, memberCount: group.members.size };
  }

  private isOpenTo(person: Person, { host, visibility, groupIds }: LiveRoom): boolean {
    if (host === person || visibility === 'public') return true;
    if (visibility === 'friends') return this.relationships.areFriends(host, person);
    return groupIds.some((id) => this.groups.get(id).members.has(person.userId));
  }

  private hears(person: Person, { host, groupIds }: LiveRoom): boolean {
    if (person === host) return false;
    if (groupIds.length === 0) return this.relationships.follows(person, host);
    return groupIds.some((id) => this.groups.get(id).members.has(person.userId));
  }
}
