/*
 * Holds the picture of the room that events and the answer to "join" build together. The two may
 * arrive in either order, so events win: the answer only adds what is neither known yet nor marked
 * as gone. Those marks last until the state is cleared for another connection. The parsers below
 * turn untyped server data into checked entries, or null.
 */
import { isRecord } from '@/api/isRecord';
import type { RtcSource } from '@/platform/rtc/types';
import { isRtcRole, type RtcRole } from './rtcGrant';

interface RtcParticipant {
  readonly identity: string;
  readonly role: RtcRole;
  readonly mirrored: boolean;
}

/** Something that a user sends to the room. */
export interface RtcProducerDescriptor {
  readonly id: string;
  readonly identity: string;
  readonly source: RtcSource;
  readonly kind: 'audio' | 'video';
  readonly paused: boolean;
}

/** Who is in the room and what they send, as the media server tells it. */
export class RoomState {
  readonly participants = new Map<string, RtcParticipant>();
  readonly producers = new Map<string, RtcProducerDescriptor>();
  /** Outlives connections. */
  readonly mirrors = new Map<string, boolean>();
  /**
   * Replaced as a whole and not altered, so a set handed out earlier keeps its content.
   */
  speakers: ReadonlySet<string> = new Set();
  /** Gone while the answer to "join" was under way, which may still name them. */
  private readonly departed = new Set<string>();
  /**
   * Ids of producers taken away, with the same use as the departed people above.
   */
  private readonly removed = new Set<string>();

  /** Takes the answer to "join", all of it or nothing; gives what the media kit needs to know of the room. */
  join(answer: unknown): object {
    const reply = isRecord(answer) ? answer : {};
    const { producers, participants, mirrors, rtpCapabilities } = reply;
    // Everything is parsed before the first change below, so a bad answer throws with the state
    // untouched.
    const descriptors = parseAll(producers, parseProducer);
    const people = parseAll(participants, parseParticipant);
    if (!descriptors || !people || !isRecord(mirrors) || !isRecord(rtpCapabilities)) {
      throw new Error('RTC_SIGNAL_INVALID_RESPONSE');
    }
    for (const [userId, isMirrored] of Object.entries(mirrors)) {
      // A value already there stays, be it from an event or from an earlier connection; entries
      // that aren't boolean are skipped without failing the whole.
      if (typeof isMirrored === 'boolean' && !this.mirrors.has(userId)) {
        this.mirrors.set(userId, isMirrored);
      }
    }
    for (const producer of descriptors) {
      // Say p1 was removed while the answer was under way: it is in the removed set, so the
      // answer's p1 is ignored. One that an event added keeps the event's version, with its paused
      // state.
      const isKnown = this.removed.has(producer.id) || this.producers.has(producer.id);
      if (!isKnown) this.producers.set(producer.id, producer);
    }
    for (const person of people) {
      const isKnown = this.departed.has(person.identity) || this.participants.has(person.identity);
      if (!isKnown) this.participants.set(person.identity, person);
    }
    return rtpCapabilities;
  }

  enter(person: RtcParticipant): void {
    // Coming back undoes the mark of having left.
    this.departed.delete(person.identity);
    this.participants.set(person.identity, person);
  }

  leave(identity: string): void {
    // Marked even when the person isn't known yet, since the answer that names them may still
    // come.
    this.departed.add(identity);
    this.participants.delete(identity);
    this.silence(identity);
  }

  /** False when the same people go on speaking. */
  setSpeakers(userIds: readonly string[]): boolean {
    const next = new Set(userIds);
    // Order and duplicates don't matter. With a and b speaking, [b, a] has the same size and
    // members and gives false; [a, c] has the same size, but c is new, so the set is replaced.
    const isSame = next.size === this.speakers.size && userIds.every((id) => this.speakers.has(id));
    if (!isSame) this.speakers = next;
    return !isSame;
  }

  silence(identity: string): void {
    this.setSpeakers([...this.speakers].filter((id) => id !== identity));
  }

  removeProducer(id: string): void {
    // Has to precede the deletion, because the speaker's identity is looked up through the
    // producer.
    this.silenceProducer(id);
    this.removed.add(id);
    this.producers.delete(id);
  }

  setPaused(id: string, paused: boolean): void {
    const producer = this.producers.get(id);
    if (!producer) return;
    // A fresh object takes the old one's place, as descriptors are read-only and may be held
    // elsewhere.
    this.producers.set(id, { ...producer, paused });
    if (paused) this.silenceProducer(id);
  }

  /** All but the mirrors. */
  clear(): void {
    // The marks must go too: left over, they would hide people and producers that the next answer
    // rightly names.
    for (const set of [this.participants, this.producers, this.departed, this.removed]) set.clear();
    this.speakers = new Set();
  }

  private silenceProducer(id: string): void {
    const producer = this.producers.get(id);
    // Only the microphone makes somebody a speaker; pausing or removing a camera leaves the
    // speakers alone.
    if (producer?.source === 'microphone') this.silence(producer.identity);
  }
}

export function parseParticipant(value: unknown): RtcParticipant | null {
  if (!isRecord(value)) return null;
  const { identity, role, mirrored } = value;
  // The empty string is no identity, and one invalid field rejects the entire entry.
  const isValid = isFilled(identity) && isRtcRole(role) && typeof mirrored === 'boolean';
  return isValid ? { identity, role, mirrored } : null;
}

export function parseProducer(value: unknown): RtcProducerDescriptor | null {
  if (!isRecord(value)) return null;
  const { id, identity, source, kind } = value;
  if (!isFilled(id) || !isFilled(identity)) return null;
  if (source !== 'camera' && source !== 'microphone') return null;
  if (kind !== 'video' && kind !== 'audio') return null;
  // Anything but true, a missing field included, means not paused; it never makes the entry
  // invalid.
  return { id, identity, source, kind, paused: value.paused === true };
}

const isFilled = (value: unknown): value is string => typeof value === 'string' && value !== '';

/** Null when it's no list, or one entry is wrong. */
function parseAll<T>(list: unknown, parse: (value: unknown) => T | null): T[] | null {
  if (!Array.isArray(list)) return null;
  const parsed = list.map(parse);
  return parsed.every((entry) => entry !== null) ? parsed : null;
}
