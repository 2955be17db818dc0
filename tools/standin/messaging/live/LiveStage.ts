/*
 * Keeps one room's microphone requests, presenters, admins and muted people in memory, and derives
 * from them what a person may publish. A request enters through ask or invite, as pending or
 * invited, and moves on through decide, which enforces the seat limit. Being a speaker is not
 * stored separately: it means having an approved request. Changes to requests and mutes are
 * reported through onChange, so that the listener can read rightsOf anew.
 */
import { randomUUID } from 'node:crypto';
import type { MediaRights } from '../../media/MediaRoom';
import { ApiCode, ApiRefusal } from '../../wallet-core/envelope';
import type { Person } from '../people/People';

export type MicRequest = {
  readonly id: string;
  readonly person: Person;
  readonly createdAt: number;
  /** Whoever is approved has a seat. */
  status: 'pending' | 'invited' | 'approved' | 'rejected' | 'cancelled';
};

const OPEN: readonly MicRequest['status'][] = ['pending', 'invited', 'approved'];

/** Who speaks in a room beside its host, who would like to, and who helps to run it. */
export class LiveStage {
  /** The host's seat is one of them. */
  seatLimit: number;
  presenterLimit = 10;
  /** Beside the host. */
  readonly presenters = new Set<Person>();
  readonly admins = new Set<Person>();
  private readonly muted = new Set<Person>();
  private readonly requests: MicRequest[] = [];

  constructor(
    private readonly host: Person,
    private readonly hasPictures: boolean,
    /** Hears of whoever may do more or less than before. */
    private readonly onChange: (person: Person) => void,
  ) {
    this.seatLimit = hasPictures ? 8 : 9;
  }

  /**
   * Approved requests are the seats beside the host's; the empty array makes flatMap drop the
   * others.
   */
  get speakers(): Person[] {
    return this.requests.flatMap(({ person, status }) => (status === 'approved' ? person : []));
  }

  /** Without those that are over. */
  get openRequests(): MicRequest[] {
    return this.requests.filter(({ status }) => OPEN.includes(status));
  }

  /**
   * A person has at most one open request, because ask and invite look here before they add one.
   */
  requestOf(person: Person): MicRequest | undefined {
    return this.openRequests.find((request) => request.person === person);
  }

  /**
   * Closed requests are found as well, so that deciding one late meets the refusal in decide.
   */
  find(requestId: string): MicRequest | undefined {
    return this.requests.find(({ id }) => id === requestId);
  }

  isManager(person: Person): boolean {
    return person === this.host || this.admins.has(person);
  }

  isMuted(person: Person): boolean {
    return this.muted.has(person);
  }

  /** Whoever asks again, because the answer was lost, has the same request. */
  ask(person: Person, now: number): MicRequest {
    const request = this.requestOf(person) ?? this.add(person, 'pending', now);
    const isTrusted = this.isManager(person) || this.presenters.has(person);
    if (isTrusted && request.status === 'pending') this.decide(request, 'approved');
    return request;
  }

  invite(person: Person, now: number): MicRequest {
    const request = this.requestOf(person) ?? this.add(person, 'invited', now);
    // Whoever asked has said yes already.
    if (request.status === 'pending') this.decide(request, 'approved');
    return request;
  }

  decide(request: MicRequest, status: 'approved' | 'rejected' | 'cancelled'): void {
    // Repeating a decision does nothing and tells nobody.
    if (request.status === status) return;
    if (!OPEN.includes(request.status)) throw refuse('The request is over');
    // The one added is the host's seat. With pictures the limit is 8: six speakers give 7, so a
    // seventh gets on, while seven give 8 and the next is refused.
    if (status === 'approved' && this.speakers.length + 1 >= this.seatLimit) {
      throw refuse('All seats are taken');
    }
    request.status = status;
    // A mute ends with the seat, so whoever comes up again later does not bring the old one along.
    if (status !== 'approved') this.muted.delete(request.person);
    this.onChange(request.person);
  }

  /** Takes a speaker off the microphone. */
  remove(person: Person): void {
    const request = this.requestOf(person);
    if (request) this.decide(request, 'cancelled');
  }

  mute(person: Person, isMuted: boolean): void {
    if (isMuted) this.muted.add(person);
    else this.muted.delete(person);
    this.onChange(person);
  }

  /**
   * The host counts here too: with a limit of 10 the set grows to nine, since 9 + 1 is no longer
   * below 10.
   */
  present(person: Person, isPresenter: boolean): void {
    if (!isPresenter) this.presenters.delete(person);
    else if (this.presenters.size + 1 < this.presenterLimit) this.presenters.add(person);
    else throw refuse('The room has enough presenters');
  }

  /**
   * A muted speaker keeps canPublish; the mute is passed on as a flag of its own.
   */
  rightsOf(person: Person): MediaRights {
    const isHost = person === this.host;
    const canPublish = isHost || this.speakers.includes(person);
    return {
      role: isHost ? 'host' : canPublish ? 'cohost' : 'audience',
      canPublish,
      canPublishVideo: canPublish && this.hasPictures,
      microphoneMuted: this.isMuted(person),
    };
  }

  private add(person: Person, status: MicRequest['status'], createdAt: number): MicRequest {
    const request: MicRequest = { id: randomUUID(), person, status, createdAt };
    this.requests.push(request);
    this.onChange(person);
    return request;
  }
}

function refuse(message: string): ApiRefusal {
  return new ApiRefusal(409, ApiCode.refused, message);
}
