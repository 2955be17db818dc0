/*
 * Passes the comments of live chatrooms on to listeners in the app, and asks the messaging service
 * to let the user into a room or out of it. Subscriptions share one module-wide set; an incoming
 * message is filtered, made into one comment and given to the listeners whose room id equals its
 * target. Joining and subscribing are separate steps, and neither does the other.
 */
import { isRecord } from '@/api/isRecord';
import { parseJson } from '@/api/parseJson';
import { ImConversationType } from '@/im/model/imEnums';
import type { ImTransportMessage } from '@/im/model/transportMessage';
import { imRequest } from '@/im/requests/imRequest';
import { TRANSPORT_ROOT } from '@/im/requests/transportRequests';
import { clock } from '@/platform/clock/clock';

export interface LiveComment {
  readonly id: string;
  readonly text: string;
  readonly senderUserId: string;
  /** Written by the room's robot. */
  readonly robot: boolean;
  readonly sentAt: number;
}

interface Subscription {
  readonly roomId: string;
  readonly listener: (comment: LiveComment) => void;
}

const subscriptions = new Set<Subscription>();

/** Holds until the engine disconnects or gets another owner. */
export function subscribeImLiveComments(
  roomId: string,
  listener: (comment: LiveComment) => void,
): () => void {
  // A new object for each call: the same listener subscribed twice hears each comment twice, and
  // each unsubscribe removes its own entry alone.
  const subscription = { roomId, listener };
  subscriptions.add(subscription);
  return () => {
    subscriptions.delete(subscription);
  };
}

export function resetImLiveChatrooms(): void {
  subscriptions.clear();
}

/** Tells a live room's listeners of its comments; other messages are none of theirs. */
export function dispatchImChatroomMessage(message: ImTransportMessage): void {
  const { conversationType, targetId } = message;
  const text = message.text?.trim();
  if (conversationType !== ImConversationType.CHATROOM || !targetId || !text) return;
  const comment: LiveComment = {
    id: message.messageUId || message.clientMessageId || '',
    text,
    senderUserId: message.senderUserId ?? '',
    robot: isRobot(message.extra),
    sentAt: message.sentTime ?? clock.now(),
  };
  // Goes through a copy, so a listener that subscribes or unsubscribes while it is called doesn't
  // change who hears this comment.
  for (const { roomId, listener } of [...subscriptions]) if (roomId === targetId) listener(comment);
}

function isRobot(extra: string | undefined): boolean {
  const source = extra ? parseJson(extra) : null;
  return isRecord(source) && source.source === 'live-robot';
}

export async function joinTransportChatroom(roomId: string): Promise<void> {
  await imRequest(`${TRANSPORT_ROOT}/chatrooms/join`, { method: 'POST', json: { roomId } });
}

export async function leaveTransportChatroom(roomId: string): Promise<void> {
  await imRequest(`${TRANSPORT_ROOT}/chatrooms/leave`, { method: 'POST', json: { roomId } });
}
