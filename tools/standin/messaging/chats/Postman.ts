import { randomUUID } from 'node:crypto';
import type { Conditions } from '../../conditions';
import type { Person } from '../people/People';
import type { RealtimeServer } from '../realtime/RealtimeServer';
import type { ChatMessage, ChatType } from './ChatLog';
import type { ChatSide } from './ChatSide';
import { describeMessage } from './envelopes';

/** What controls the app and is no part of any history. */
export type Control = { objectName: string; content: object };

/** The sender of what nobody wrote. */
export const SERVICE_ID = `u${'0'.repeat(32)}`;
/** What the service itself tells a person is no chat. */
type ChannelType = ChatType | 'SYSTEM';

const CHANNEL_TYPES: Record<ChannelType, number> = { PERSON: 1, GROUP: 2, CHATROOM: 2, SYSTEM: 1 };

/** Puts messages and controls into the form in which the socket brings them. */
export class Postman {
  constructor(
    private readonly conditions: Conditions,
    private readonly realtime: RealtimeServer,
  ) {}

  bring(message: ChatMessage, side: ChatSide): void {
    const { messageSeq, senderId, deliveryStatus, ...payload } = describeMessage(message, side);
    this.realtime.push(side.person.userId, {
      senderId,
      ...channelOf(side.log.type, side.targetId),
      clientNumber: message.clientMessageId,
      sequence: message.sequence,
      sentAt: message.sentAt,
      payload: { ...payload, sentAt: message.sentAt },
    });
  }

  control(
    { userId }: Person,
    senderId: string,
    conversationType: ChannelType,
    targetId: string,
    control: Control,
  ): void {
    const sentAt = this.conditions.now();
    const messageId = randomUUID().replaceAll('-', '');
    this.realtime.push(userId, {
      senderId,
      ...channelOf(conversationType, targetId),
      clientNumber: '',
      sequence: 0,
      sentAt,
      payload: { ...control, messageId, conversationType, targetId, sentAt },
    });
  }

  /** Private permissions have changed: the app reads them anew. */
  announcePrivateChange(person: Person): void {
    const eventId = `private-cache:${randomUUID().replaceAll('-', '')}`;
    this.control(person, person.userId, 'PERSON', person.userId, {
      objectName: 'ZANT:PrivateCacheChanged',
      content: { version: 1, eventId },
    });
  }
}

function channelOf(type: ChannelType, targetId: string) {
  const channelId = type === 'CHATROOM' ? `live:${targetId}` : targetId;
  return { channelId, channelType: CHANNEL_TYPES[type] };
}
