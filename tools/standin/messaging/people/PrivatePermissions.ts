import type { Conditions } from '../../conditions';
import { ApiCode, ApiRefusal } from '../../wallet-core/envelope';
import type { People, Person } from './People';
import type { PrivacySwitches } from './PrivacySwitches';
import type { Relationships } from './Relationships';

export type Decision = 'allow' | 'ignore' | 'revoke';

/** What one person has decided about another one's messages. */
type Permission = {
  status: 'none' | 'request' | 'allowed' | 'ignored' | 'revoked';
  /** Rises with every change; a decision names the one it is based on. */
  version: number;
  requestedAt: number;
  /** What the other one sent before it was allowed. */
  sentUnasked: number;
};

const REQUEST_LIFE = 7 * 24 * 60 * 60_000;
/** So many messages may a stranger send before the answer, and so many more who follows the other one. */
const UNASKED = 3;
const MORE_FOR_FOLLOWERS = 3;

/** Who may write to whom: friends may, and strangers ask with their first message. */
export class PrivatePermissions {
  private readonly permissions = new Map<string, Permission>();

  constructor(
    private readonly conditions: Conditions,
    private readonly people: People,
    private readonly relationships: Relationships,
    private readonly privacy: PrivacySwitches,
  ) {}

  allows(person: Person, other: Person): boolean {
    const { status } = this.of(person, other);
    if (status === 'allowed') return true;
    const isUndecided = status === 'none' || status === 'request';
    return isUndecided && this.relationships.areFriends(person, other);
  }

  /** How many messages a person may still send; -1 for any number. */
  remaining(sender: Person, receiver: Person): number {
    const { relationships } = this;
    if (relationships.blocks(receiver, sender) || relationships.blocks(sender, receiver)) return 0;
    if (this.allows(receiver, sender)) return -1;
    if (relationships.refusesStrangers(receiver)) return 0;
    const allowance = UNASKED + (relationships.follows(sender, receiver) ? MORE_FOR_FOLLOWERS : 0);
    return Math.max(0, allowance - this.of(receiver, sender).sentUnasked);
  }

  /**
   * Notes a message that is about to be sent. Whoever writes to somebody also allows the answer; gives whether
   * that is new.
   */
  takeMessage(sender: Person, receiver: Person): boolean {
    if (this.remaining(sender, receiver) === 0) {
      throw new ApiRefusal(403, ApiCode.permission, 'This person takes no messages from you');
    }
    const isNew = !this.allows(sender, receiver);
    if (isNew) this.change(sender, receiver, { status: 'allowed' });
    if (this.allows(receiver, sender)) return isNew;
    const { status, sentUnasked, requestedAt } = this.of(receiver, sender);
    this.change(receiver, sender, {
      status: status === 'ignored' ? status : 'request',
      sentUnasked: sentUnasked + 1,
      requestedAt: requestedAt || this.conditions.now(),
    });
    return isNew;
  }

  /** Whose first messages wait for an answer, or were left without one. */
  requesters(person: Person, status: 'request' | 'ignored'): Person[] {
    return [...this.permissions]
      .filter(([key, item]) => key.startsWith(`${person.userId}:`) && item.status === status)
      .map(([key]) => this.people.get(key.slice(person.userId.length + 1)))
      .filter((other) => !this.allows(person, other));
  }

  decide(person: Person, other: Person, decision: Decision, expectedVersion: number): void {
    if (this.of(person, other).version !== expectedVersion) {
      throw new ApiRefusal(409, ApiCode.refused, 'The permission has changed meanwhile');
    }
    const statuses = { allow: 'allowed', ignore: 'ignored', revoke: 'revoked' } as const;
    this.change(person, other, { status: statuses[decision], sentUnasked: 0 });
  }

  describe(person: Person, other: Person) {
    const { status, version, requestedAt } = this.of(person, other);
    const allowedByMe = this.allows(person, other);
    const allowedByPeer = this.allows(other, person);
    const areOpen = allowedByMe && allowedByPeer;
    const [own, others] = [this.privacy.of(person), this.privacy.of(other)];
    const expiresAt = requestedAt + REQUEST_LIFE;
    const isExpired = status === 'request' && expiresAt <= this.conditions.now();
    const isBlocked = this.relationships.blocks(person, other);
    return {
      allowedByMe,
      allowedByPeer,
      canReceiveDirectly: allowedByMe,
      incomingRequest: status === 'request' && !allowedByMe && !isExpired && !isBlocked,
      canSendAttachments: areOpen,
      canCall: areOpen,
      readReceipts: areOpen && own.readReceipts && others.readReceipts,
      typingIndicators: areOpen && own.typingIndicators && others.typingIndicators,
      onlineVisible: areOpen && others.onlineVisible,
      permissionVersion: version,
      requestStatus: isExpired ? 'expired' : status,
      serverNow: new Date(this.conditions.now()).toISOString(),
      ...(status === 'request' && { requestExpiresAt: new Date(expiresAt).toISOString() }),
    };
  }

  private of(person: Person, other: Person): Permission {
    const known = this.permissions.get(`${person.userId}:${other.userId}`);
    return known ?? { status: 'none', version: 0, requestedAt: 0, sentUnasked: 0 };
  }

  private change(person: Person, other: Person, changes: Partial<Permission>): void {
    const permission = this.of(person, other);
    this.permissions.set(`${person.userId}:${other.userId}`, {
      ...permission,
      ...changes,
      version: permission.version + 1,
    });
  }
}
