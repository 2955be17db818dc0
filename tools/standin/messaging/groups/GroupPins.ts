/*
 * Holds at most one pinned message for each group and lets content managers set or clear it. Every
 * public method first makes sure that the service offers pins at all, and answers 404 if not,
 * before it looks at rights. The pin is a copy of a few facts about the message, not the message
 * itself.
 */
import type { Conditions } from '../../conditions';
import { ApiCode, ApiRefusal } from '../../wallet-core/envelope';
import type { Chats } from '../chats/Chats';
import { requireMessage } from '../chats/Messenger';
import type { Person } from '../people/People';
import type { Group } from './Group';

type Pin = {
  groupId: string;
  messageUId: string;
  senderUserId: string;
  pinnedByUserId: string;
  sentTime: number;
  pinnedAt: string;
};

/** The one message that a group's managers may hold up for everybody. */
export class GroupPins {
  /** A service without pinned messages doesn't know their path. */
  isOffered = true;
  private readonly pins = new Map<Group, Pin>();

  constructor(
    private readonly conditions: Conditions,
    private readonly chats: Chats,
  ) {}

  describe(group: Group, person: Person) {
    this.requireOffered();
    // Throws for people outside the group, so only members see the pin.
    const canManage = group.isManager(person.userId, 'content');
    return { enabled: true, canManage, pin: this.pins.get(group) ?? null };
  }

  pin(group: Group, person: Person, messageId: string, sentTime: number): void {
    this.requireManager(group, person);
    const message = requireMessage(this.chats.side(person, 'GROUP', group.id), messageId);
    // The time must match the stored message to the millisecond, and a recalled message can't be
    // pinned.
    if (message.recalled || message.sentAt !== sentTime) {
      throw new ApiRefusal(409, ApiCode.refused, 'IM_GROUP_PIN_MESSAGE_UNVERIFIED');
    }
    // Replaces an earlier pin of this group without asking.
    this.pins.set(group, {
      groupId: group.id,
      messageUId: messageId,
      senderUserId: message.senderId,
      pinnedByUserId: person.userId,
      sentTime,
      pinnedAt: new Date(this.conditions.now()).toISOString(),
    });
  }

  /** Only what is pinned still. */
  unpin(group: Group, person: Person, messageId: string): void {
    this.requireManager(group, person);
    // If B has replaced A meanwhile, a late call to unpin A leaves B in place and raises no error.
    if (this.pins.get(group)?.messageUId === messageId) this.pins.delete(group);
  }

  private requireManager(group: Group, { userId }: Person): void {
    this.requireOffered();
    if (group.isManager(userId, 'content')) return;
    throw new ApiRefusal(403, ApiCode.permission, 'IM_GROUP_PIN_FORBIDDEN');
  }

  private requireOffered(): void {
    if (!this.isOffered) throw new ApiRefusal(404, ApiCode.missing, 'No such path');
  }
}
