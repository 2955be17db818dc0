import type { NativeImMessage } from '@/im/model/nativeImMessage';
import { toNativeImMessage } from '@/im/model/toNativeImMessage';
import type { ImTransportMessage } from '@/im/model/transportMessage';
import { isDefiniteRefusal } from '@/im/requests/groups/isDefiniteRefusal';
import { prepareImPrivateMessage } from '@/im/requests/privateConversations';
import type { OnMessageChanged } from '@/im/transport/sendEntity';
import { type OutgoingRows, transportPatch } from './outgoingRows';
import { sendingFailure } from './sendRules';
import { rememberUnsentRow } from './unsentRow';

interface Delivery {
  readonly row: NativeImMessage;
  readonly userId: string;
  readonly rows: OutgoingRows;
  readonly isCurrent: () => boolean;
  readonly send: (onChanged: OnMessageChanged) => Promise<ImTransportMessage>;
  /** What is raised when the service's answer is no message. */
  readonly createResultError: () => Error;
}

/**
 * Sends the message of a row, which tells how that goes. False when the account has changed meanwhile; then
 * the row is none of this one's any more.
 */
export async function deliverRow(delivery: Delivery): Promise<boolean> {
  const { row, userId, rows, isCurrent, send, createResultError } = delivery;
  try {
    const result = await send((message) => {
      if (isCurrent()) rows.update(row, transportPatch(message));
    });
    if (!isCurrent()) return false;
    const sent = toNativeImMessage(result, userId);
    if (!sent) throw createResultError();
    rows.commit(sent, row);
    return true;
  } catch (error) {
    if (!isCurrent()) return false;
    throw failRow(rows, row, error);
  }
}

/**
 * The same for a new row. In a private chat the service first says whether it takes the message; one that it
 * refuses never stood there.
 */
export async function deliverNewRow(delivery: Delivery): Promise<boolean> {
  const { row, rows, isCurrent } = delivery;
  try {
    if (row.conversationKind === 'private') await prepareImPrivateMessage(row.targetId);
  } catch (error) {
    if (!isCurrent()) return false;
    if (!isDefiniteRefusal(error)) throw failRow(rows, row, error);
    rows.takeBack(row);
    throw error;
  }
  return isCurrent() && deliverRow(delivery);
}

function failRow(rows: OutgoingRows, row: NativeImMessage, error: unknown): unknown {
  rows.update(row, { delivery: 'failed' });
  const failure = sendingFailure(error);
  rememberUnsentRow(failure, row.clientMessageId);
  return failure;
}
