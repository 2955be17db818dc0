/*
 * Holds the state of one group: where it is in its lifecycle, what is under way, and a log of
 * operations and events. An operation enters through `begin` and changes through `move`; both call
 * `note`, which raises the group's version, logs an event and calls `tell`. Nothing here watches
 * the clock: callers pass `now` in, and `settle` carries out what is due by then. `begin` replaces
 * `current` without asking, so callers have to make sure beforehand that it may.
 */
import { randomUUID } from 'node:crypto';
import type { Group } from '../groups/Group';
import type { Person } from '../people/People';

export const HOUR = 60 * 60_000;
export const DAY = 24 * HOUR;
/** How long an invitation stands, and how long a plan can be undone. */
const TIME_TO_ANSWER = DAY;
export const TIME_TO_THINK = DAY;
/** From a closure on. */
export const TIME_TO_RESTORE = 30 * DAY;
/**
 * Counted from the closure too, not from the end of the time to restore, which leaves seven days
 * of 'purging'.
 */
export const TIME_TO_PURGE = 37 * DAY;
const PROTECTION = 7 * DAY;

export type OperationKind = 'ownership_transfer' | 'group_close' | 'group_restore' | 'group_rejoin';

export type Operation = {
  readonly operationId: string;
  readonly group: Group;
  readonly kind: OperationKind;
  readonly requestId: string;
  readonly reason: string;
  readonly initiator: Person;
  readonly target?: Person;
  readonly createdAt: number;
  version: number;
  status: string;
  updatedAt: number;
  effectiveAt?: number;
  expiresAt?: number;
};

export type GroupEvent = {
  readonly eventId: string;
  readonly kind: string;
  readonly actor: Person;
  readonly operationId: string;
  readonly createdAt: number;
};

type Draft = Pick<Operation, 'kind' | 'requestId' | 'reason' | 'initiator' | 'target'>;

/** Where a group stands in its life. Each change makes another version of it. */
export class GroupLife {
  version = 1;
  closedAt: number | undefined;
  protectedUntil: number | undefined;
  isFrozen = false;
  /** Whether the chat servers have followed the last change. */
  syncStatus: 'ready' | 'pending' | 'review_required' = 'ready';
  /** What is under way, or what closed the group. */
  current: Operation | undefined;
  readonly operations: Operation[] = [];
  /** The newest first. */
  readonly events: GroupEvent[] = [];

  constructor(
    readonly group: Group,
    private readonly tell: (life: GroupLife, event: GroupEvent) => void,
  ) {}

  lifecycleAt(now: number): 'active' | 'closing' | 'closed' | 'purging' | 'purged' {
    if (this.closedAt === undefined) {
      const { kind, status } = this.current ?? {};
      return kind === 'group_close' && status === 'scheduled' ? 'closing' : 'active';
    }
    // With a closure on day 0, the group is 'closed' until just before day 30, 'purging' from day
    // 30 and 'purged' from day 37.
    if (now < this.closedAt + TIME_TO_RESTORE) return 'closed';
    return now < this.closedAt + TIME_TO_PURGE ? 'purging' : 'purged';
  }

  begin(draft: Draft, status: string, now: number): Operation {
    const operation: Operation = {
      ...draft,
      operationId: `gov_${randomUUID()}`,
      group: this.group,
      createdAt: now,
      version: 1,
      status,
      updatedAt: now,
      ...(status === 'scheduled' && { effectiveAt: now + TIME_TO_THINK }),
      ...(status === 'awaiting_acceptance' && { expiresAt: now + TIME_TO_ANSWER }),
    };
    this.operations.push(operation);
    // A restoration takes the closure's place here, which is why `reopen` looks for the closure in
    // `operations`.
    if (status !== 'completed') this.current = operation;
    this.note(operation, draft.initiator, now);
    return operation;
  }

  /** Whatever is over makes room for the next plan; only a closure goes on standing. */
  move(operation: Operation, status: string, actor: Person, now: number): void {
    Object.assign(operation, { status, updatedAt: now, version: operation.version + 1 });
    // Counted from this move: an invitation accepted after 20 hours takes effect 44 hours after it
    // was made.
    if (status === 'scheduled') operation.effectiveAt = now + TIME_TO_THINK;
    const isOver = !['scheduled', 'provider_pending', 'closed'].includes(status);
    if (isOver && this.current === operation) this.current = undefined;
    this.note(operation, actor, now);
  }

  /** Carries out what has become due. */
  settle(now: number): void {
    // Kept in a variable, as `move` may clear `current`. An invitation that has just expired stops
    // at the second check, its status no longer being 'scheduled'.
    const operation = this.current;
    if (operation?.status === 'awaiting_acceptance' && (operation.expiresAt ?? 0) <= now) {
      this.move(operation, 'expired', operation.initiator, now);
    }
    if (operation?.status !== 'scheduled' || (operation.effectiveAt ?? 0) > now) return;
    if (operation.kind === 'group_close') this.close(operation, now);
    else this.handOver(operation, now);
  }

  reopen(operation: Operation, actor: Person, now: number): void {
    const closure = this.operations.findLast(({ status }) => status === 'closed');
    if (closure) Object.assign(closure, { status: 'restored', version: closure.version + 1 });
    this.closedAt = undefined;
    this.syncStatus = 'ready';
    this.group.isClosed = false;
    this.move(operation, 'completed', actor, now);
  }

  private close(operation: Operation, now: number): void {
    // The planned moment counts, not the moment it was noticed: a closure due at noon but settled
    // at five can be restored until noon thirty days later.
    this.closedAt = operation.effectiveAt ?? now;
    this.group.isClosed = true;
    this.move(operation, 'closed', operation.initiator, now);
  }

  private handOver(operation: Operation, now: number): void {
    const { target, initiator } = operation;
    // The target may have left since the plan was made. The plan then ends as 'invalidated' and
    // the roles stay as they are.
    const successor = target && this.group.members.get(target.userId);
    if (!successor) {
      this.move(operation, 'invalidated', initiator, now);
      return;
    }
    // Has to run before the successor is appointed, or it would turn the new owner back into an
    // admin.
    for (const member of this.group.members.values()) {
      if (member.role === 'owner') this.group.appoint(member, 'admin');
    }
    this.group.appoint(successor, 'owner');
    this.protectedUntil = now + PROTECTION;
    this.move(operation, 'completed', initiator, now);
  }

  private note({ kind, status, operationId }: Operation, actor: Person, createdAt: number): void {
    // The version and the log change before `tell`, so whoever is told finds the life up to date.
    this.version += 1;
    const eventId = `event_${randomUUID()}`;
    const event = { eventId, kind: `${kind}_${status}`, actor, operationId, createdAt };
    this.events.unshift(event);
    this.tell(this, event);
  }
}
