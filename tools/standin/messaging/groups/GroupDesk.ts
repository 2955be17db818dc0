/*
 * Carries out what changes a group's membership: joining, inviting, deciding, leaving, removing,
 * roles and mutes. Each public action first checks rights on the group, then changes the group or
 * the admissions, and sends word of it. All ways in end in admit, and leaving and being kicked
 * both end in remove. Control messages go out through notify to whoever is in the member list at
 * that moment, so the order of telling and changing matters; personal notices about requests and
 * invitations take a separate way.
 */
import { randomUUID } from 'node:crypto';
import type { Conditions } from '../../conditions';
import { ApiCode, ApiRefusal } from '../../wallet-core/envelope';
import type { Chats } from '../chats/Chats';
import type { Messenger } from '../chats/Messenger';
import { type Postman, SERVICE_ID } from '../chats/Postman';
import type { Notices } from '../people/Notices';
import type { Person } from '../people/People';
import type { Admissions, Invite } from './Admissions';
import type { Group, GroupMember, GroupRole } from './Group';
import type { Groups } from './Groups';

const MINUTE = 60_000;

type MemberChange = 'joined' | 'left' | 'kicked' | 'role_changed';

/** Lets people in and out of groups, and tells the members. */
export class GroupDesk {
  /** Whether people who join stand before the door until `finishJoins`. */
  holdsJoins = false;

  constructor(
    private readonly conditions: Conditions,
    private readonly groups: Groups,
    private readonly admissions: Admissions,
    private readonly chats: Chats,
    private readonly messenger: Messenger,
    private readonly postman: Postman,
    private readonly notices: Notices,
  ) {}

  join(person: Person, group: Group): 'joined' | 'pending' | 'syncing' {
    // Joining again is no error and changes nothing, even in a closed group, because this comes
    // before the other checks.
    if (group.members.has(person.userId)) return 'joined';
    const { joinPolicy } = group.terms;
    if (group.isClosed) throw refuse('The group is closed');
    if (joinPolicy === 'invite') throw refuse('The group is joined by invitation');
    if (joinPolicy === 'approval') {
      this.ask(person, group);
      return 'pending';
    }
    // Only open groups get this far; the person isn't a member until finishJoins runs.
    if (this.holdsJoins) {
      this.admissions.hold(group, person);
      return 'syncing';
    }
    this.admit(person, group);
    return 'joined';
  }

  finishJoins(): void {
    for (const { person, group } of this.admissions.takeHeld()) this.admit(person, group);
  }

  decide(manager: Person, requestId: unknown, isApproved: boolean): void {
    const request = this.admissions.getRequest(requestId);
    const { group, person } = request;
    // The group is known only from the request, so the right can be checked only after the request
    // is found.
    group.requireManager(manager.userId, 'members');
    // A request is decided once; a second decision is refused whichever way the first one went.
    if (request.status !== 'pending') throw refuse('Decided already');
    request.status = isApproved ? 'approved' : 'rejected';
    if (isApproved) this.admit(person, group);
    this.tellOfRequests(person, group, 'Your request was decided');
  }

  invite(inviter: Person, group: Group, invitee: Person): Invite {
    group.requireMember(inviter.userId);
    // Plain membership is enough to invite unless the group's rules leave it to managers.
    if (group.rules.managerInvitesOnly) group.requireManager(inviter.userId, 'invites');
    if (group.members.has(invitee.userId)) throw refuse('A member already');
    // This throws for people who can't be reached, so no notice goes to them.
    const invite = this.admissions.invite(group, inviter, invitee);
    this.tellOfRequests(invitee, group, `${inviter.nickname} invites you`);
    return invite;
  }

  /** A plain member's word may not be enough. */
  accept(person: Person, inviteId: number): 'accepted' | 'awaiting_approval' {
    const { group, inviter } = this.admissions.takeInvite(person, inviteId);
    // The inviter may have left since. Membership is tested first because isManager throws for
    // someone who isn't in the group.
    const isTrusted =
      group.members.has(inviter.userId) && group.isManager(inviter.userId, 'invites');
    // With confirmation on, an invitation from a plain member turns into a request to join, and
    // one from a manager lets the person in directly.
    if (group.rules.memberInviteConfirmation && !isTrusted) {
      this.ask(person, group);
      return 'awaiting_approval';
    }
    this.admit(person, group);
    return 'accepted';
  }

  leave(person: Person, group: Group): void {
    const { role } = group.requireMember(person.userId);
    if (role === 'owner') throw refuse('The owner stays');
    this.remove(person, group, 'left');
  }

  kick(manager: Person, group: Group, person: Person): void {
    if (group.terms.official) throw refuse('Nobody is sent away here');
    this.requireAbove(manager, group, person, 'members');
    this.remove(person, group, 'kicked');
  }

  dismiss(owner: Person, group: Group): void {
    if (group.requireMember(owner.userId).role !== 'owner')
      throw refuse('Only the owner does that');
    // Told before the group is taken out of the list; the empty list of people names nobody in
    // particular.
    this.tellMembers(group, 'left', []);
    this.groups.dismiss(group);
  }

  setRole(owner: Person, group: Group, person: Person, role: GroupRole, capabilities: string[]) {
    if (group.requireMember(owner.userId).role !== 'owner')
      throw refuse('Only the owner does that');
    // Also keeps the owner from changing their own role, since requireAbove refuses acting on
    // oneself.
    const member = this.requireAbove(owner, group, person, 'members');
    group.appoint(member, role, capabilities);
    this.tellMembers(group, 'role_changed', [person]);
  }

  /** Until a time; 0 ends it. */
  mute(manager: Person, group: Group, person: Person, until: number): void {
    const member = this.requireAbove(manager, group, person, 'content');
    member.mutedUntil = until;
    // Minutes from now, rounded: an end 600,000 ms ahead gives 10, and one 80,000 ms ahead gives
    // 1.
    member.muteMinutes = Math.round((until - this.conditions.now()) / MINUTE);
    this.announce(group, ['members', 'access'], [person]);
  }

  /** Tells the members which of the group's data are out of date. */
  announce(group: Group, resources: string[], people: Person[] = []): void {
    const changeId = randomUUID().replaceAll('-', '');
    const userIds = people.map(({ userId }) => userId);
    // With nobody named, length is 0 and the spread adds nothing, so userIds is absent rather than
    // empty.
    const data = { groupId: group.id, changeId, resources, ...(people.length && { userIds }) };
    this.notify(group, 'GroupDataChanged', data);
  }

  announceTitles(group: Group): void {
    const titleChangeId = randomUUID().replaceAll('-', '');
    const data = { groupId: group.id, titleChangeId, senderMembershipId: titleChangeId };
    this.notify(group, 'GroupTitlesChanged', data);
  }

  announceTopic(group: Group, channelId: string, revision: string): void {
    this.notify(group, 'ChannelAccessChanged', { groupId: group.id, channelId, revision });
  }

  /** Whoever comes later starts with everything read. */
  admit(person: Person, group: Group): void {
    // Throws when the group is full, before anything is posted or told.
    group.add(person, 'member', this.conditions.now());
    const side = this.chats.side(person, 'GROUP', group.id);
    // Marks what was written earlier as read. It comes before the post, so the mark is set without
    // the join message.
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
    // The person is in the member list by now and so gets this message too.
    this.tellMembers(group, 'joined', [person]);
  }

  private ask(person: Person, group: Group): void {
    this.admissions.ask(group, person);
    for (const member of group.members.values()) {
      // Only those who could decide the request hear of it: the owner, and administrators with the
      // members capability.
      if (!group.isManager(member.person.userId, 'members')) continue;
      this.tellOfRequests(member.person, group, `${person.nickname} asks to join`);
    }
  }

  private tellOfRequests(person: Person, { id, terms }: Group, body: string): void {
    this.notices.send(person, { type: 'im.group.requests', title: terms.name, body, groupId: id });
  }

  private remove(person: Person, group: Group, change: MemberChange): void {
    // Must come before the deletion, because notify goes through the member list; the other way
    // round, the person removed would not be told.
    this.tellMembers(group, change, [person]);
    group.members.delete(person.userId);
    // Remembered only while the group is closed; rightsIn reads this set to offer a way back.
    if (group.isClosed) group.missing.add(person);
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
  private requireAbove(
    manager: Person,
    group: Group,
    person: Person,
    capability: string,
  ): GroupMember {
    const { role } = group.requireManager(manager.userId, capability);
    const member = group.requireMember(person.userId);
    // An administrator stands above plain members but not above another administrator, and nobody
    // stands above the owner.
    const isAbove = member.role !== 'owner' && (role === 'owner' || member.role === 'member');
    // In an official group rank doesn't count, but the manager still needs the capability and
    // can't act on themselves.
    if (person !== manager && (isAbove || group.terms.official)) return member;
    throw refuse('Not allowed for this member');
  }
}

function refuse(reason: string): ApiRefusal {
  return new ApiRefusal(403, ApiCode.permission, reason);
}
