/*
 * Holds the live rooms and takes them from waiting through live to ended. The first time a room
 * goes on air, the people concerned get an inbox entry and a notice. Whoever wants to come in
 * passes the checks on bans and visibility before the media opens. Going on air, ending, each
 * entry and each change that a stage reports are passed to the listeners, which is how LiveCompany
 * knows when to act. Presence and leases are left to LiveAir, and rights in a room to its
 * LiveStage.
 */
import type { RtcSessionGrant } from '@/im/rtc/media/rtcGrant';
import type { Conditions } from '../../conditions';
import { ApiCode, ApiRefusal } from '../../wallet-core/envelope';
import type { Groups } from '../groups/Groups';
import type { Notices } from '../people/Notices';
import type { People, Person } from '../people/People';
import type { Relationships } from '../people/Relationships';
import type { LiveAir } from './LiveAir';
import type { LiveInbox } from './LiveInbox';
import { type LiveRoom, subscriptionOf, typeOf } from './LiveRoom';
import { LiveStage } from './LiveStage';

/**
 * Only the name is required; create falls back to no groups, public and video.
 */
type RoomTerms = Pick<LiveRoom, 'name'> &
  Partial<Pick<LiveRoom, 'groupIds' | 'visibility' | 'broadcastMode' | 'categoryId'>>;

type Category = { id: string; nameZh: string; nameEn: string };
type Listener = (room: LiveRoom) => void;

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
  /**
   * Rooms stay here after they end. The ids are made from the length of this list, so removing a
   * room would let an id come twice.
   */
  private readonly rooms: LiveRoom[] = [];
  private readonly listeners: Listener[] = [];

  constructor(
    private readonly conditions: Conditions,
    private readonly people: People,
    private readonly relationships: Relationships,
    private readonly groups: Groups,
    private readonly inbox: LiveInbox,
    private readonly notices: Notices,
    readonly air: LiveAir,
  ) {}

  /** Hears of rooms that go on or off air, and of changes on their stages. */
  listen(listener: Listener): void {
    this.listeners.push(listener);
  }

  /** A room that waits for its host. */
  create(host: Person, terms: RoomTerms): LiveRoom {
    const { broadcastMode = 'video' } = terms;
    // The callback uses room, which is assigned only after the stage is built, so the stage must
    // not call it from its constructor. On later calls the person's new rights reach the media
    // before the listeners hear of the change.
    const stage = new LiveStage(host, broadcastMode === 'video', (person) => {
      this.air.permit(room, person);
      this.tell(room);
    });
    // The place of the spread matters: terms can replace the groupIds and visibility above it, but
    // none of the fields below. To get a default, a key has to be left out, not set to undefined.
    // The first room gets the id room1.
    const room: LiveRoom = {
      id: `room${this.rooms.length + 1}`,
      host,
      groupIds: [],
      visibility: 'public',
      ...terms,
      broadcastMode,
      createdAt: this.conditions.now(),
      status: 'waiting',
      audience: { active: 0, viewers: 0 },
      isVisited: false,
      stage,
      banned: new Set(),
      subscriptions: new Map(),
      robot: { isOn: false, comments: [] },
    };
    this.rooms.push(room);
    return room;
  }

  start(host: Person, name: string, groupIds: readonly string[] = []): LiveRoom {
    const room = this.create(host, { name, groupIds });
    this.goOnAir(room);
    return room;
  }

  /**
   * Also brings back a room that fell to waiting when its lease ended. It then keeps its first
   * startedAt and isn't announced again, but the listeners are told each time.
   */
  goOnAir(room: LiveRoom): void {
    const isNew = room.startedAt === undefined;
    room.status = 'live';
    room.startedAt ??= this.conditions.now();
    if (isNew) this.announce(room);
    this.tell(room);
  }

  /**
   * Status, time and media are settled before the listeners are told, so they find the room
   * already ended. From then on LiveAir.admit refuses whoever wants to come in, though get still
   * finds the room.
   */
  end(room: LiveRoom): void {
    room.status = 'ended';
    room.endedAt = this.conditions.now();
    this.air.close(room);
    this.tell(room);
  }

  get(roomId: string): LiveRoom {
    const room = this.rooms.find(({ id }) => id === roomId);
    if (!room) throw new ApiRefusal(404, ApiCode.missing, 'No such room');
    return room;
  }

  /** A room that the person may enter. */
  getFor(person: Person, roomId: string): LiveRoom {
    const room = this.get(roomId);
    // The ban counts before visibility, so it holds in public rooms too.
    if (room.banned.has(person) || !this.isOpenTo(person, room)) {
      throw new ApiRefusal(403, ApiCode.permission, 'The room is closed to you');
    }
    return room;
  }

  /** Opens the way into a room's sound and pictures. */
  admit(person: Person, roomId: string): RtcSessionGrant {
    const room = this.getFor(person, roomId);
    // Throws for a room that has ended, and then isVisited stays as it was and nobody is told. The
    // flag has to be set before tell, because LiveCompany reads it there to bring in a played
    // host.
    const grant = this.air.admit(room, person);
    room.isVisited = true;
    this.tell(room);
    return grant;
  }

  /** By one of its requests for the microphone. */
  findRequest(requestId: string) {
    // The id alone doesn't say which room it belongs to, so the stages are asked in turn.
    for (const room of this.rooms) {
      const request = room.stage.find(requestId);
      if (request) return { room, request };
    }
    throw new ApiRefusal(404, ApiCode.missing, 'No such request');
  }

  hostedBy(host: Person): LiveRoom[] {
    // Rooms that still wait for their host count as well.
    return this.rooms.filter((room) => room.host === host && room.status !== 'ended');
  }

  /** Whether the person can go on air, for the group if one is named. */
  describeEligibility(person: Person, groupId: string | null) {
    // With a group the answer is about the person's standing there, and followers play no part.
    if (groupId !== null) return { group: this.describeGroup(person, groupId) };
    const followers = this.people
      .list()
      .filter((other) => this.relationships.follows(other, person)).length;
    // While followersNeeded is 0, somebody without followers is eligible too.
    return {
      personalEligible: followers >= this.followersNeeded,
      personalFollowerCount: followers,
      capabilities: this.capabilities,
    };
  }

  /**
   * Made for one viewer: the flags for hosting, managing, closing and following depend on person.
   * It isn't a pure read, since statusOf ends a lease that has run out and so can set a live room
   * back to waiting.
   */
  describe(room: LiveRoom, person: Person) {
    const { host, groupIds, startedAt, endedAt, createdAt, stage } = room;
    const { id, name, visibility, broadcastMode, categoryId, coverUri } = room;
    const isHost = host === person;
    return {
      ...{ id, name, visibility, broadcastMode, categoryId, coverUri },
      type: typeOf(room),
      broadcastStatus: this.air.statusOf(room),
      creatorUserId: host.userId,
      sourceGroupId: groupIds[0],
      sourceGroupIds: groupIds,
      sourceGroupName: groupIds[0] && this.groups.get(groupIds[0]).terms.name,
      followedByViewer: this.relationships.follows(person, host),
      canHost: isHost,
      canManage: stage.isManager(person),
      canClose: isHost,
      seatLimit: stage.seatLimit,
      presenterLimit: stage.presenterLimit,
      audienceLimit: 1000,
      startedAt: startedAt && new Date(startedAt).toISOString(),
      endedAt: endedAt && new Date(endedAt).toISOString(),
      createdAt: new Date(createdAt).toISOString(),
    };
  }

  describePresence(room: LiveRoom) {
    const { id, host, audience } = room;
    const activeUserIds = this.air.presentIds(room);
    // The host is active but no viewer. With an audience of 10 active and 8 viewers, a present
    // host and two guests make 13 active and 10 viewers.
    const viewers = activeUserIds.filter((userId) => userId !== host.userId);
    return {
      roomId: id,
      activeUserCount: audience.active + activeUserIds.length,
      viewerCount: audience.viewers + viewers.length,
      activeUserIds,
    };
  }

  listFor(person: Person) {
    // Goes by visibility alone, so rooms that have ended are listed too; broadcastStatus tells
    // them apart.
    return this.rooms
      .filter((room) => this.isOpenTo(person, room))
      .map((room) => this.describe(room, person));
  }

  private tell(room: LiveRoom): void {
    // Listeners run one after another within the caller's own call, so one that throws stops the
    // rest and the caller too.
    for (const listener of this.listeners) listener(room);
  }

  private announce(room: LiveRoom): void {
    const { id: roomId, host, name, groupIds } = room;
    // Goes through the people and not through each group's members, so somebody who is in two of
    // the groups is told once.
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

  private describeGroup({ userId }: Person, groupId: string) {
    const group = this.groups.get(groupId);
    const { role } = group.requireMember(userId);
    // Any member gets an answer, but hosting for the group takes the manager's right to
    // activities.
    const canHost = group.isManager(userId, 'activities');
    return { groupId, role, canHost, memberCount: group.members.size };
  }

  /**
   * A visibility other than public or friends goes by membership in one of the groups. Without
   * groups such a room is open to its host alone, since some gives false on an empty list.
   */
  private isOpenTo(person: Person, { host, visibility, groupIds }: LiveRoom): boolean {
    if (host === person || visibility === 'public') return true;
    if (visibility === 'friends') return this.relationships.areFriends(host, person);
    return groupIds.some((id) => this.groups.get(id).members.has(person.userId));
  }

  private hears(person: Person, room: LiveRoom): boolean {
    const { host, groupIds } = room;
    // Somebody who has set nothing for this room has both switches on.
    const { memberNotify, followerNotify } = subscriptionOf(room, person);
    if (person === host) return false;
    // A room of the host's own reaches followers. In a room with groups, following the host counts
    // for nothing, and membership in one of them decides.
    if (groupIds.length === 0) return followerNotify && this.relationships.follows(person, host);
    return memberNotify && groupIds.some((id) => this.groups.get(id).members.has(person.userId));
  }
}
