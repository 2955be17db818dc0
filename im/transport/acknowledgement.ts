/*
 * Checks the service's answer to a sent message and turns it into the fields that the message
 * takes from it. An unsound answer throws, so a caller gets a whole outcome or none.
 */
import { ImSentStatus } from '@/im/model/imEnums';
import { isTransportCount, readTransportTime } from '@/im/model/transportFields';
import type { ImTransportMessage } from '@/im/model/transportMessage';
import type { ImRecord } from '@/im/requests/answers';

type Outcome = Pick<ImTransportMessage, 'messageUId' | 'messageSeq' | 'sentTime' | 'sentStatus'>;

/** What the service made of a message that was sent under this id. */
export function readAcknowledgement(answer: ImRecord, clientMessageId: string): Outcome {
  const { messageId, messageSeq, deliveryStatus } = answer;
  const sentTime = readTransportTime(answer.sentAt);
  // The client's id may be missing, but a different one belongs to another message.
  const isSound =
    typeof messageId === 'string' &&
    messageId !== '' &&
    isTransportCount(messageSeq) &&
    (answer.clientMessageId === undefined || answer.clientMessageId === clientMessageId) &&
    Number.isFinite(sentTime);
  if (!isSound) throw new Error('IM_MESSAGE_ACK_INVALID');
  const outcome = { messageUId: messageId, messageSeq, sentTime };
  if (deliveryStatus === 'failed') return { ...outcome, sentStatus: ImSentStatus.FAILED };
  // Without a failure, a sequence of 0 counts as still sending, whatever the status says.
  const isSending = deliveryStatus === 'sending' || messageSeq === 0;
  return { ...outcome, sentStatus: isSending ? ImSentStatus.SENDING : ImSentStatus.SENT };
}
