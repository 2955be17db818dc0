/*
 * Keeps three lists in memory: requests to join, invitations, and people held until they are let
 * in. It decides nothing about rights and adds nobody to a group; callers take an entry out and
 * act on it. Requests stay after they are decided and only change their status, while an
 * invitation leaves its list once it is taken or replaced.
 */
import { ApiCode, ApiRefusal } from '../../wallet-core/envelope';
import type { Person } from '../people/People';
import type { Group } from './Group';

const HOUR = 60 * 60_000;

export type JoinRequest = {
  readonly requestId: number;
  readonly group: Group;
  readonly person: Person;
  readonly createdAt: number;
  status: 'pending' | 'approved' | 'rejected' | 'canceled';
};

export type Invite = {
  readonly inviteId: number;
  readonly group: Group;
  readonly inviter: Person;
  readonly invitee: Person;
  readonly createdAt: number;
  readonly expiresAt: number;
};

/** Who asks to come into a group, who was asked to, and who is on the way. */
export class Admissions {
  /** Whom nobody can invite. */
  readonly unreachable = new Set<Person>();
  private readonly requests: JoinRequest[] = [];
  private invites: Invite[] = [];
  private arriving: { group: Group; person: Person }[] = [];
  /**
   * Requests and invitations share this counter, so no request has the same number as an
   * invitation.
   */
  private lastId = 0;

  constructor(private readonly now: () => number) {}

  ask(group: Group, person: Person): JoinRequest {
    // Asking twice while the first request is pending gives back that request; after a decision a
    // new one is made.
    const waiting = this.waitingFor(group).find((request) => request.person === person);
    if (waiting) return waiting;
    this.lastId += 1;
    const request: JoinRequest = {
      requestId: this.lastId,
      group,
      person,
      createdAt: this.now(),
      status: 'pending',
    };
    this.requests.push(request);
    return request;
  }

  waitingFor(group: Group): JoinRequest[] {
    return this.requests.filter((item) => item.group === group && item.status === 'pending');
  }

  /** The newest first. */
  askedBy(person: Person): JoinRequest[] {
    // The filter makes a new array, so reversing it leaves the stored order alone.
    return this.requests.filter((request) => request.person === person).reverse();
  }

  getRequest(requestId: unknown): JoinRequest {
    // Compared strictly, so the text "7" doesn't find request 7.
    const request = this.requests.find((item) => item.requestId === requestId);
    return request ?? refuseUnknown();
  }

  /** A second invitation to the same group takes the place of the first. */
  invite(group: Group, inviter: Person, invitee: Person): Invite {
    // Refused before the earlier invitation is dropped, so a failed call changes nothing.
    if (this.unreachable.has(invitee)) refuseUnknown();
    this.invites = this.invites.filter(
      (invite) => invite.group !== group || invite.invitee !== invitee,
    );
    this.lastId += 1;
    const createdAt = this.now();
    // With 72 hours this is createdAt + 259,200,000 ms.
    const expiresAt = createdAt + group.rules.inviteExpiryHours * HOUR;
    const invite = { inviteId: this.lastId, group, inviter, invitee, createdAt, expiresAt };
    this.invites.push(invite);
    return invite;
  }

  invitesOf(person: Person): Invite[] {
    // Expired invitations stay stored but are hidden here, and takeInvite looks through this
    // method, so they can't be accepted either.
    return this.invites.filter(
      ({ invitee, expiresAt }) => invitee === person && expiresAt > this.now(),
    );
  }

  /** An invitation is answered once, by whom it was meant for. */
  takeInvite(person: Person, inviteId: number): Invite {
    const invite = this.invitesOf(person).find((each) => each.inviteId === inviteId);
    if (!invite) return refuseUnknown();
    this.invites = this.invites.filter((each) => each !== invite);
    return invite;
  }

  /** Keeps somebody before the door who may come in. */
  hold(group: Group, person: Person): void {
    if (!this.isHeld(group, person)) this.arriving.push({ group, person });
  }

  isHeld(group: Group, person: Person): boolean {
    return this.arriving.some((each) => each.group === group && each.person === person);
  }

  takeHeld(): { group: Group; person: Person }[] {
    // Empties the list and returns what was in it, so each held person is handed out once.
    return this.arriving.splice(0);
  }
}

function refuseUnknown(): never {
  throw new ApiRefusal(404, ApiCode.missing, 'Nothing to decide');
}
