/*
 * Keeps the state of one room and tells its guests what changes in it. Rights come first: permit
 * has to run before a person enters or publishes, because describeGuest and maySend throw for
 * somebody without rights. A publication is checked when it comes in and again when its owner's
 * rights change. Removal goes through unpublish, which ends the publication and tells the guests.
 */
import type { RtcRole } from '@/im/rtc/media/rtcGrant';
import type { Publication } from './Publication';

export type MediaRights = {
  role: RtcRole;
  canPublish: boolean;
  canPublishVideo: boolean;
  /** By a moderator. */
  microphoneMuted: boolean;
};

/** Somebody who is in a room. */
export type Guest = {
  readonly userId: string;
  /** Brings an event. */
  tell(event: string, data: object): void;
  /** Another device of the same person takes the place. */
  leave(): void;
};

const MOST_CAMERAS = 8;

/** Who is there, what they send, and what they may. */
export class MediaRoom {
  readonly publications = new Map<string, Publication>();
  private readonly rights = new Map<string, MediaRights>();
  private readonly guests = new Map<string, Guest>();
  /**
   * The list last told to the guests, kept so that listen can stay quiet while it is unchanged.
   */
  private speakers: readonly string[] = [];
  /**
   * Starts with the room, so a room where nobody has sent yet counts its silence from its
   * creation.
   */
  private sentAt = performance.now();

  get userIds(): string[] {
    return [...this.guests.keys()];
  }

  /** How long nobody has sent anything, in milliseconds. */
  get silence(): number {
    return this.isSending ? 0 : performance.now() - this.sentAt;
  }

  private get cameras(): number {
    return [...this.publications.values()].filter(({ source }) => source === 'camera').length;
  }

  has(userId: string): boolean {
    return this.guests.has(userId);
  }

  /** What a person is no longer allowed to send ends at once. */
  permit(userId: string, rights: MediaRights): void {
    // The first rights of a person count as a change, since there is nothing to compare them with.
    // The comparison is of text, so the same rights with their keys in another order count as
    // changed, too.
    const hasChanged = JSON.stringify(this.rights.get(userId)) !== JSON.stringify(rights);
    this.rights.set(userId, rights);
    if (!hasChanged) return;
    this.guests.get(userId)?.tell('permissions', rights);
    for (const publication of this.publicationsOf(userId)) {
      if (!this.maySend(publication)) this.unpublish(publication);
    }
  }

  enter(guest: Guest): void {
    // The earlier device goes while it still holds the place. If the new one were entered first,
    // leave would no longer recognise the old one and its publications would stay.
    this.guests.get(guest.userId)?.leave();
    this.guests.set(guest.userId, guest);
    this.tellOthers(guest.userId, 'participantJoined', this.describeGuest(guest));
  }

  leave(guest: Guest): void {
    // A device that has already been replaced must not take its successor out of the room.
    if (this.guests.get(guest.userId) !== guest) return;
    for (const publication of this.publicationsOf(guest.userId)) this.unpublish(publication);
    // After the publications, before the last message: the leaving guest still hears of its
    // removed publications, but not of its own departure.
    this.guests.delete(guest.userId);
    this.tellAll('participantLeft', { identity: guest.userId });
  }

  /** Ends somebody's session: they don't come back by themselves. */
  expel(userId: string): void {
    this.guests.get(userId)?.leave();
  }

  /** Of everybody there. */
  end(): void {
    this.tellAll('roomState', { state: 'ended' });
    for (const guest of [...this.guests.values()]) guest.leave();
  }

  publish(publication: Publication): void {
    if (!this.maySend(publication)) throw new Error('Not allowed to send');
    // Paused cameras count as well. With seven in the room an eighth gets in, with eight the next
    // one is refused.
    if (publication.source === 'camera' && this.cameras >= MOST_CAMERAS) {
      throw new Error('All cameras are taken');
    }
    this.publications.set(publication.id, publication);
    if (publication.kind === 'audio') publication.subscribe(() => this.listen());
    this.tellAll('producerAdded', publication.describe());
  }

  unpublish(publication: Publication): void {
    // Before the deletion, since afterwards the last publication would no longer count as sending
    // and the silence would start too early.
    this.noteSending();
    if (!this.publications.delete(publication.id)) return;
    publication.end();
    this.tellAll('producerRemoved', { id: publication.id });
  }

  pause(publication: Publication, isPaused: boolean): void {
    // Also before the change, for the same reason. When the only unpaused publication pauses at
    // 5000 ms, silence reads 2000 at 7000 ms.
    this.noteSending();
    publication.isPaused = isPaused;
    this.tellAll('producerPaused', { id: publication.id, paused: isPaused });
  }

  describe() {
    return {
      participants: [...this.guests.values()].map((guest) => this.describeGuest(guest)),
      producers: [...this.publications.values()].map((publication) => publication.describe()),
      mirrors: {},
    };
  }

  private rightsOf(userId: string): MediaRights {
    const rights = this.rights.get(userId);
    if (!rights) throw new Error('Nobody let them in');
    return rights;
  }

  private describeGuest({ userId }: Guest) {
    return { identity: userId, role: this.rightsOf(userId).role, mirrored: false };
  }

  private tellAll(event: string, data: object): void {
    this.tellOthers('', event, data);
  }

  private tellOthers(userId: string, event: string, data: object): void {
    for (const guest of this.guests.values()) {
      if (guest.userId !== userId) guest.tell(event, data);
    }
  }

  private get isSending(): boolean {
    return [...this.publications.values()].some(({ isPaused }) => !isPaused);
  }

  /** Before somebody stops, perhaps the last one. */
  private noteSending(): void {
    if (this.isSending) this.sentAt = performance.now();
  }

  private publicationsOf(userId: string): Publication[] {
    return [...this.publications.values()].filter(({ identity }) => identity === userId);
  }

  /**
   * The audience sends nothing, even with canPublish set. A muted microphone doesn't stop the
   * camera.
   */
  private maySend({ identity, kind }: Publication): boolean {
    const rights = this.rightsOf(identity);
    if (!rights.canPublish || rights.role === 'audience') return false;
    return kind === 'video' ? rights.canPublishVideo : !rights.microphoneMuted;
  }

  /** With each bit of sound: silence is sent, too, only less often. */
  private listen(): void {
    const speakers = [...this.publications.values()]
      .filter(({ isSpeaking }) => isSpeaking)
      .map(({ identity }) => identity);
    // Sound packets come many times a second, so guests are told only when the joined names
    // differ, in their order, too.
    if (String(speakers) === String(this.speakers)) return;
    this.speakers = speakers;
    this.tellAll('speakers', { userIds: speakers });
  }
}
