import { randomUUID } from 'node:crypto';
import type { Conditions } from '../../conditions';
import { ApiCode, ApiRefusal } from '../../wallet-core/envelope';
import type { Chats } from '../chats/Chats';
import type { Messenger } from '../chats/Messenger';
import { type Postman, SERVICE_ID } from '../chats/Postman';
import type { Person } from '../people/People';
import type { Admissions, Invite } from './Admissions';
import type { Group, GroupMember, GroupRole } from './Group';
import type { Groups } from './Groups';

type MemberChange = 'joined' | 'left' | 'kicked' | 'role_changed';

/** Lets people in and out of groups, and tells the members. */
export class GroupDesk {
  constructor(
    private readonly conditions: Conditions,
    private readonly groups: Groups,
    private readonly admissions: Admissions,
    private readonly chats: Chats,
    private readonly messenger: Messenger,
    private readonly postman: Postman,
  ) {}

  join(person: Person, group: Group): 'joined' | 'pending' {
    if (group.members.has(person.userId)) return 'joined';
    const { joinPolicy } = group.terms;
    if (joinPolicy === 'invite') throw refuse('The group is joined by invitation');
    if (joinPolicy === 'approval') {
      this.admissions.ask(group, person, this.conditions.now());
      return 'pending';
    }
    this.admit(person, group);
    return 'joined';
  }

  decide(manager: Person, requestId: unknown, isApproved: boolean): void {
    const request = this.admissions.getRequest(requestId);
    request.group.requireManager(manager.userId, 'members');
    if (request.status !== 'pending') throw refuse('Decided already');
    request.status = isApproved ? 'approved' : 'rejected';
    if (isApproved) this.admit(request.person, request.group);
  }

  invite(inviter: Person, group: Group, invitee: Person): Invite {
    group.requireMember(inviter.userId);
    return this.admissions.invite(group, inviter, invitee, this.conditions.now());
  }

  accept(person: Person, inviteId: number): void {
    this.admit(person, this.admissions.takeInvite(person, inviteId).group);
  }

  leave(person: Person, group: Group): void {
    const { role } = group.requireMember(person.userId);
    if (role === 'owner') throw refuse('The owner stays');
    this.remove(person, group, 'left');
  }

  kick(manager: Person, group: Group, person: Person): void {
    this.requireAbove(manager, group, person);
    this.remove(person, group, 'kicked');
  }

  dismiss(owner: Person, group: Group): void {
    if (group.requireMember(owner.userId).role !== 'owner')
      throw refuse('Only the owner does that');
    this.tellMembers(group, 'left', []);
    this.groups.dismiss(group);
  }

  setRole(owner: Person, group: Group, person: Person, role: GroupRole, capabilities: string[]) {
    if (group.requireMember(owner.userId).role !== 'owner')
      throw refuse('Only the owner does that');
    const member = this.requireAbove(owner, group, person);
    Object.assign(member, { role, capabilities: role === 'admin' ? capabilities : [] });
    this.tellMembers(group, 'role_changed', [person]);
  }

  /** Until a time; 0 ends it. */
  mute(manager: Person, group: Group, person: Person, until: number): void {
    this.requireAbove(manager, group, person).mutedUntil = until;
    this.announce(group, ['members', 'access'], [person]);
  }

  /** Tells the members which of the group's data are out of date. */
  announce(group: Group, resources: string[], people: Person[] = []): void {
    const changeId = randomUUID().replaceAll('-', '');
    const userIds = people.map(({ userId }) => userId);
    const data = { groupId: group.id, changeId, resources, ...(people.length && { userIds }) };
    this.notify(group, 'GroupDataChanged', data);
  }

  /** Whoever comes later starts with everything read. */
  private admit(person: Person, group: Group): void {
    group.add(person, 'member', this.conditions.now());
    const side = this.chats.side(person, 'GROUP', group.id);
    side.read(side.log.lastSequence);
    this.messenger.post(side, {
      clientMessageId: randomUUID(),
      objectName: 'RC:GrpNtf',
      content: {
        operation: 'GroupJoin',
        operatorUserId: person.userId,
        message: `${person.nickname} joined the group`,
      },
    });
    this.tellMembers(group, 'joined', [person]);
  }

  private remove(person: Person, group: Group, change: MemberChange): void {
    this.tellMembers(group, change, [person]);
    group.members.delete(person.userId);
  }

  private tellMembers(group: Group, operation: MemberChange, people: Person[]): void {
    const userIds = people.map(({ userId }) => userId);
    this.notify(group, 'GroupMemberChanged', { groupId: group.id, operation, userIds });
  }

  private notify(group: Group, operation: string, data: object): void {
    const control = { objectName: 'RC:GrpNtf', content: { operation, data } };
    for (const { person } of group.members.values()) {
      this.postman.control(person, SERVICE_ID, 'GROUP', group.id, control);
    }
  }

  /** Administrators look after members only, the owner after everybody else. */
  private requireAbove(manager: Person, group: Group, person: Person): GroupMember {
    const { role } = group.requireManager(manager.userId, 'members');
    const member = group.requireMember(person.userId);
    const isAbove = person !== manager && (role === 'owner' || member.role === 'member');
    if (isAbove && member.role !== 'owner') return member;
    throw refuse('Not allowed for this member');
  }
}

function refuse(reason: string): ApiRefusal {
  return new ApiRefusal(403, ApiCode.permission, reason);
}
