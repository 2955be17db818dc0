import { randomUUID } from 'node:crypto';
import { type Postman, SERVICE_ID } from '../chats/Postman';
import type { Person } from './People';

export type Notice = {
  /** "im.friend", "im.follow", "im.group.requests" and the like. */
  type: string;
  title: string;
  body: string;
  /** What it is about, as its type asks for. */
  userId?: string;
  groupId?: string;
  roomId?: string;
  postId?: string;
  /** The same notice sent twice has the same one. */
  messageId?: string;
};

/** Tells people what happened beside their chats. */
export class Notices {
  constructor(private readonly postman: Postman) {}

  send(person: Person, notice: Notice): void {
    this.postman.control(person, SERVICE_ID, 'SYSTEM', SERVICE_ID, {
      objectName: 'ZANT:BizNtf',
      content: { version: 1, messageId: randomUUID(), ...notice },
    });
  }
}
