import { ApiCode, ApiRefusal } from '../../wallet-core/envelope';
import type { Person } from '../people/People';
import type { Group } from './Group';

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
};

/** Who asks to come into a group, and who was asked to. */
export class Admissions {
  private readonly requests: JoinRequest[] = [];
  private readonly invites = new Map<number, Invite>();
  private lastId = 0;

  ask(group: Group, person: Person, createdAt: number): JoinRequest {
    const waiting = this.waitingFor(group).find((request) => request.person === person);
    if (waiting) return waiting;
    this.lastId += 1;
    const request: JoinRequest = {
      requestId: this.lastId,
      group,
      person,
      createdAt,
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
    return this.requests.filter((request) => request.person === person).reverse();
  }

  getRequest(requestId: unknown): JoinRequest {
    const request = this.requests.find((item) => item.requestId === requestId);
    return request ?? refuseUnknown();
  }

  invite(group: Group, inviter: Person, invitee: Person, createdAt: number): Invite {
    this.lastId += 1;
    const invite = { inviteId: this.lastId, group, inviter, invitee, createdAt };
    this.invites.set(invite.inviteId, invite);
    return invite;
  }

  invitesOf(person: Person): Invite[] {
    return [...this.invites.values()].filter(({ invitee }) => invitee === person);
  }

  /** An invitation is answered once, by whom it was meant for. */
  takeInvite(person: Person, inviteId: number): Invite {
    const invite = this.invites.get(inviteId);
    if (invite?.invitee !== person) return refuseUnknown();
    this.invites.delete(inviteId);
    return invite;
  }
}

function refuseUnknown(): never {
  throw new ApiRefusal(404, ApiCode.missing, 'Nothing to decide');
}
