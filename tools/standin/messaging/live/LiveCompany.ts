/*
 * Acts for people in live rooms who have no phone. Callers can bring them in and let them speak,
 * pause or comment, and the class also listens to LiveRooms and reacts to changes by itself. A
 * played host starts to send once somebody has visited. After a delay, pending requests in played
 * rooms are approved, while in a phone's room the friend says hello and asks to speak. Whoever was
 * brought in has a RecordedGuest, found by room and person.
 */
import { randomUUID } from 'node:crypto';
import type { MediaServer } from '../../media/MediaServer';
import { RecordedGuest } from '../../media/RecordedGuest';
import type { Chats } from '../chats/Chats';
import type { Messenger } from '../chats/Messenger';
import type { Friend } from '../Friend';
import type { People, Person } from '../people/People';
import type { LiveRoom } from './LiveRoom';
import type { LiveRooms } from './LiveRooms';

const THINKING_TIME = 2000;

/** Plays whoever is in a live room without a phone: hosts with a recorded voice and picture, and guests. */
export class LiveCompany {
  /**
   * By keyOf. An entry lasts from enter until the person leaves or the room ends.
   */
  private readonly guests = new Map<string, RecordedGuest>();
  /**
   * Keeps the friend's greeting and request to one for each room, however often the room changes.
   */
  private readonly greeted = new Set<LiveRoom>();

  constructor(
    private readonly friend: Friend,
    private readonly people: People,
    private readonly rooms: LiveRooms,
    private readonly chats: Chats,
    private readonly messenger: Messenger,
    private readonly media: MediaServer,
  ) {
    rooms.listen((room) => this.follow(room));
  }

  /** The second user's, and on air at once. */
  host(name: string, broadcastMode = 'video'): LiveRoom {
    const room = this.rooms.create(this.friend.person, { name, broadcastMode });
    // This runs follow at once, but the host doesn't come in yet, because isVisited is still
    // false.
    this.rooms.goOnAir(room);
    return room;
  }

  /** Comes in, and hears the comments. */
  enter(room: LiveRoom, person = this.friend.person): void {
    // Without this a second RecordedGuest would replace the first in the map, and leave could no
    // longer reach the first.
    if (this.rooms.air.isThere(room, person)) return;
    this.rooms.air.permit(room, person);
    this.chats.rooms.join(room.id, person.userId);
    const guest = new RecordedGuest(person.userId, this.media.room(room.id));
    this.guests.set(keyOf(room, person), guest);
  }

  /** A crowd at once. */
  fill(room: LiveRoom, count: number): void {
    for (let number = 1; number <= count; number += 1) {
      this.enter(room, this.people.add(`Guest ${number}`));
    }
  }

  leave(room: LiveRoom, person = this.friend.person): void {
    const key = keyOf(room, person);
    // Somebody who has only commented has no guest, but still has to leave the chat below.
    this.guests.get(key)?.leave();
    this.guests.delete(key);
    this.chats.rooms.leave(room.id, person.userId);
  }

  /** With whatever the person may send. */
  speak(room: LiveRoom, person = this.friend.person): void {
    const guest = this.require(room, person);
    // Sound and picture are judged apart: a muted microphone doesn't keep the camera from sending.
    const { canPublish, canPublishVideo, microphoneMuted } = room.stage.rightsOf(person);
    if (canPublish && !microphoneMuted) guest.send('microphone');
    if (canPublishVideo) guest.send('camera');
  }

  pause(room: LiveRoom, person = this.friend.person): void {
    this.require(room, person).pause();
  }

  comment(room: LiveRoom, text: string, person = this.friend.person): void {
    // Joins the chat alone, so a person can comment without being in the media room.
    this.chats.rooms.join(room.id, person.userId);
    this.messenger.send(this.chats.side(person, 'CHATROOM', room.id), {
      clientMessageId: randomUUID(),
      objectName: 'RC:TxtMsg',
      content: { content: text },
    });
  }

  private require(room: LiveRoom, person: Person): RecordedGuest {
    const guest = this.guests.get(keyOf(room, person));
    if (!guest) throw new Error(`${person.nickname} isn't in the room`);
    return guest;
  }

  private follow(room: LiveRoom): void {
    const { host, status } = room;
    if (status === 'ended') {
      for (const key of this.guests.keys()) {
        // The colon keeps room1 from matching the keys of room10. Dropping the entries is enough,
        // since LiveRooms.end closes the media before it tells its listeners.
        if (key.startsWith(`${room.id}:`)) this.guests.delete(key);
      }
      return;
    }
    // A phone's host gets a lease through renewLease, and endLease sets it to 0, not undefined. A
    // room that once had a lease is therefore not taken for a played one later.
    const isPlayed = room.leaseEndsAt === undefined;
    const isAwaited = isPlayed && room.isVisited && status === 'live';
    if (isAwaited && !this.rooms.air.isThere(room, host)) {
      this.enter(room, host);
      this.speak(room, host);
    }
    // Whether the host is played is settled now, but consider reads the room's status and requests
    // only when the two seconds are over. unref keeps a waiting timer from holding the process
    // open.
    if (this.friend.answers) setTimeout(() => this.consider(room, isPlayed), THINKING_TIME).unref();
  }

  /** What friendly people do by themselves. */
  private consider(room: LiveRoom, isPlayed: boolean): void {
    const { person } = this.friend;
    const { stage } = room;
    if (isPlayed) {
      for (const request of stage.openRequests) {
        if (request.status === 'pending') stage.decide(request, 'approved');
      }
      return;
    }
    if (room.status === 'live' && !this.greeted.has(room)) {
      this.greeted.add(room);
      this.enter(room);
      this.comment(room, 'Hello! May I say something?');
      stage.ask(person, Date.now());
    }
    // Later rounds get this far: an invitation is accepted for the friend, and an approved request
    // leads to speaking.
    const own = stage.requestOf(person);
    if (own?.status === 'invited') stage.decide(own, 'approved');
    if (own?.status === 'approved') this.speak(room);
  }
}

function keyOf(room: LiveRoom, person: Person): string {
  return `${room.id}:${person.userId}`;
}
