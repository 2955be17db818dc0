/*
 * Runs the plans for groups: transfers, closures, restorations and returns of members. A request
 * is checked against the group's `GroupLife` and then begins or moves an operation there; each
 * such step comes back through `tell`, which sends notices and posts to the chat. There is no
 * timer: what has come due is carried out when a life is next looked up through `lifeOf`, so lives
 * should be read through it. The clock is that of `conditions` plus whatever `pass` has added.
 */
import { randomUUID } from 'node:crypto';
import type { Conditions } from '../../conditions';
import type { Chats } from '../chats/Chats';
import type { Messenger } from '../chats/Messenger';
import type { Group } from '../groups/Group';
import type { GroupDesk } from '../groups/GroupDesk';
import type { Person } from '../people/People';
import type { GovernanceNotices } from './GovernanceNotices';
import { type GroupEvent, GroupLife, type Operation } from './GroupLife';
import { refuseGovernance, refuseUnknown } from './refuseGovernance';
import { rightsIn } from './rightsIn';

/** What the members read in their chat. */
const NEWS = new Map([
  ['ownership_transfer_awaiting_acceptance', 'Somebody else is asked to own the group'],
  ['ownership_transfer_scheduled', 'The group is about to get a new owner'],
  ['ownership_transfer_completed', 'The group has a new owner'],
  ['group_close_scheduled', 'The group is about to close'],
  ['group_close_closed', 'The group is closed'],
  ['group_restore_provider_pending', 'The group is coming back'],
  ['group_restore_completed', 'The group is back'],
  ['group_rejoin_completed', 'A member came back'],
]);

/**
 * `expectedVersion` is the version of the group's life, which goes up with each event, not that of
 * an operation.
 */
export type Wish = {
  requestId: string;
  expectedVersion: number;
  reason: string;
  confirmation: string;
  target?: Person;
};

/** Hands groups over, closes them and brings them back, each in its own time. */
export class GroupGovernance {
  /** An older service knows nothing of it. */
  isOffered = true;
  /** Whether groups can be handed over and closed; what was planned waits meanwhile. */
  takesPlans = true;
  /** Whether a group that is brought back waits for `finishRestore`. */
  holdsRestores = false;
  private ahead = 0;
  private readonly lives = new Map<Group, GroupLife>();
  /**
   * Filled by `once` alone, so `findRequest` knows just the operations that went through it.
   */
  private readonly requests = new Map<string, Operation>();

  constructor(
    private readonly conditions: Conditions,
    private readonly chats: Chats,
    private readonly messenger: Messenger,
    private readonly desk: GroupDesk,
    private readonly notices: GovernanceNotices,
  ) {}

  /** The time by which groups live. */
  now(): number {
    return this.conditions.now() + this.ahead;
  }

  /** Lets time pass for groups only. */
  pass(milliseconds: number): void {
    this.ahead += milliseconds;
    this.settle();
  }

  lifeOf(group: Group): GroupLife {
    // A life is made on the first look-up, at version 1 with nothing planned. While `takesPlans`
    // is off, deadlines pass without effect; a plan that came due meanwhile is carried out on the
    // first look-up after it is on again.
    const life = this.lives.get(group) ?? new GroupLife(group, this.tell);
    this.lives.set(group, life);
    if (this.takesPlans) life.settle(this.now());
    return life;
  }

  /** Those that are closed, of a person. */
  closedGroupsOf({ userId }: Person): GroupLife[] {
    this.settle();
    return [...this.lives.values()].filter(
      ({ group, closedAt }) => closedAt !== undefined && group.members.has(userId),
    );
  }

  findOperation(operationId: string): Operation {
    this.settle();
    const operations = [...this.lives.values()].flatMap((life) => life.operations);
    return operations.find((each) => each.operationId === operationId) ?? refuseUnknown();
  }

  findRequest(requestId: string): Operation {
    this.settle();
    return this.requests.get(requestId) ?? refuseUnknown();
  }

  /** A request that comes again changes nothing. */
  once(requestId: string, act: () => Operation): Operation {
    // If `act` throws, nothing is recorded, so a refused request can be sent again under the same
    // id.
    const operation = this.requests.get(requestId) ?? act();
    this.requests.set(requestId, operation);
    return operation;
  }

  /** Asks somebody to take the group. */
  offer(owner: Person, group: Group, wish: Wish): Operation {
    const life = this.require(owner, group, 'canTransfer', wish);
    // The target is looked up among the present members, so somebody outside the group, or no
    // target at all, is refused just like a member who isn't an admin.
    const target = wish.target && group.members.get(wish.target.userId);
    if (target?.role !== 'admin') refuseGovernance('CANDIDATE_NOT_ELIGIBLE');
    const draft = { ...wish, kind: 'ownership_transfer', initiator: owner } as const;
    return life.begin(draft, 'awaiting_acceptance', this.now());
  }

  /** What a review has approved: nobody else is asked. */
  carryOut(action: 'transfer_create' | 'group_close', initiator: Person, wish: Wish, group: Group) {
    const life = this.lifeOf(group);
    // The initiator's rights aren't looked at here, but the group must still be as the proposal
    // expected it: nothing under way and the version unchanged.
    if (life.current || life.version !== wish.expectedVersion) refuseGovernance('VERSION_CHANGED');
    const kind = action === 'group_close' ? 'group_close' : 'ownership_transfer';
    return life.begin({ ...wish, kind, initiator }, 'scheduled', this.now());
  }

  planClosure(owner: Person, group: Group, wish: Wish): Operation {
    const life = this.require(owner, group, 'canClose', wish);
    if (wish.confirmation !== group.number) refuseGovernance('CONFIRMATION_WRONG');
    const draft = { ...wish, kind: 'group_close', initiator: owner } as const;
    return life.begin(draft, 'scheduled', this.now());
  }

  accept(person: Person, operation: Operation, version: number): void {
    if (!this.takesPlans) refuseGovernance('FEATURE_DISABLED');
    const life = this.requireFor(person, operation, 'canAccept', version);
    life.move(operation, 'scheduled', person, this.now());
  }

  reject(person: Person, operation: Operation, version: number): void {
    const life = this.requireFor(person, operation, 'canAccept', version);
    life.move(operation, 'cancelled', person, this.now());
  }

  cancel(person: Person, operation: Operation, version: number): void {
    const life = this.requireFor(person, operation, 'canCancel', version);
    life.move(operation, 'cancelled', person, this.now());
  }

  restore(owner: Person, group: Group, wish: Wish): Operation {
    const life = this.require(owner, group, 'canRestore', wish);
    const draft = { ...wish, kind: 'group_restore', initiator: owner } as const;
    const operation = life.begin(draft, 'provider_pending', this.now());
    // Has to come before `reopen`, which sets 'ready'; the other way round, a restored group would
    // stay 'pending'.
    life.syncStatus = 'pending';
    if (!this.holdsRestores) life.reopen(operation, owner, this.now());
    return operation;
  }

  finishRestore(group: Group): void {
    const life = this.lifeOf(group);
    if (life.current?.kind !== 'group_restore') throw new Error("The group isn't coming back");
    life.reopen(life.current, life.current.initiator, this.now());
  }

  /** A group on its way back needs its owner's signature once more. */
  askForSignature(group: Group): void {
    const life = this.lifeOf(group);
    life.syncStatus = 'review_required';
    // Raised by hand, as no operation moves here and so no event does it. Requests that expect the
    // older version of the life are refused from now on.
    life.version += 1;
    this.desk.announce(group, ['info']);
  }

  signAgain(person: Person, operation: Operation, version: number): void {
    const right = 'canReauthorizeProviderFinalization';
    if (operation.version !== version) refuseGovernance('VERSION_CHANGED');
    // The caller sends the operation's version, which has just been checked. `require` wants the
    // version of the life, so it is handed the present one.
    const { version: expectedVersion } = this.lifeOf(operation.group);
    const life = this.require(person, operation.group, right, { expectedVersion });
    life.reopen(operation, person, this.now());
  }

  rejoin(person: Person, group: Group, wish: Wish): Operation {
    const life = this.require(person, group, 'canRejoin', wish);
    // Membership changes before `begin`, because `begin` tells of the event at once and `tell`
    // reads its recipients from the members and the missing at that moment.
    group.missing.delete(person);
    this.desk.admit(person, group);
    const draft = { ...wish, kind: 'group_rejoin', initiator: person } as const;
    return life.begin(draft, 'completed', this.now());
  }

  private settle(): void {
    // `lifeOf` puts each life back under the key it already has, which adds no entry to the Map,
    // so the loop ends.
    for (const group of this.lives.keys()) this.lifeOf(group);
  }

  private requireFor(
    person: Person,
    operation: Operation,
    right: 'canAccept' | 'canCancel',
    version: number,
  ): GroupLife {
    // The look-up comes first because it may move this very operation: an invitation at version 1
    // that has run out becomes 'expired' at version 2, so accepting it with version 1 fails with
    // VERSION_CHANGED.
    const life = this.lifeOf(operation.group);
    if (operation.version !== version) refuseGovernance('VERSION_CHANGED');
    const isAllowed = life.current === operation && rightsIn(this, life, person)[right];
    return isAllowed ? life : refuseGovernance('NOT_ALLOWED');
  }

  private require(
    person: Person,
    group: Group,
    right: keyof Omit<ReturnType<typeof rightsIn>, 'restrictionReasons'>,
    { expectedVersion }: Pick<Wish, 'expectedVersion'>,
  ): GroupLife {
    const life = this.lifeOf(group);
    const rights = rightsIn(this, life, person);
    const isPlan = right === 'canTransfer' || right === 'canClose';
    // The order decides which refusal is given: plans being switched off comes before a missing
    // right, and an outdated version comes last.
    if (isPlan && !this.takesPlans) refuseGovernance('FEATURE_DISABLED');
    if (!rights[right]) refuseGovernance('NOT_ALLOWED');
    if (life.version !== expectedVersion) refuseGovernance('VERSION_CHANGED');
    return life;
  }

  /** In the chat, where it can be opened, and in everybody's list of notices. */
  private readonly tell = ({ group }: GroupLife, event: GroupEvent): void => {
    // As an arrow field this keeps its own `this`, although a `GroupLife` stores it and calls it
    // as one of its own.
    const { eventId, kind, actor, operationId, createdAt } = event;
    const people = Array.from(group.members.values(), ({ person }) => person);
    this.notices.send([...people, ...group.missing], group, {
      eventId,
      groupId: group.id,
      objectType: 'group',
      objectId: group.id,
      kind,
      operationId,
      createdAt: new Date(createdAt).toISOString(),
    });
    // `NEWS` is keyed by kind and status joined with an underscore, as `note` builds them. Kinds
    // without an entry, such as 'ownership_transfer_expired', read as a plan that has ended.
    this.messenger.post(this.chats.keptSide(actor, 'GROUP', group.id), {
      clientMessageId: randomUUID(),
      objectName: 'RC:GrpNtf',
      content: {
        operation: 'Governance',
        data: { groupId: group.id, operationId },
        message: NEWS.get(kind) ?? 'A plan for the group has ended',
      },
    });
  };
}
