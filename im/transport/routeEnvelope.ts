/*
 * Sorts envelopes by `objectName` and content. Call signals and cache changes leave first, then
 * recalls and other controls; what remains is an ordinary message to remember and show. `route`
 * decides, and `routeEnvelope` around it hands its errors to the owner. The paths share the
 * message index and the history archive. A recall looks up its message in the index before
 * anything is changed, because the author decides whether the recall counts.
 */
import { captureError } from '@/api/log/captureError';
import { conversationType, type ImConversationKind } from '@/im/model/conversationKey';
import { ImMessageType, ImSentStatus } from '@/im/model/imEnums';
import type { ImTransportEnvelope } from '@/im/model/transportEnvelope';
import { readTransportTime } from '@/im/model/transportFields';
import type { ImTransportMessage } from '@/im/model/transportMessage';
import { mapTransportMessage } from '@/im/model/wireMapping';
import { imHistoryArchive } from '@/im/storage/historyArchive';
import { clock } from '@/platform/clock/clock';
import { announceImCallSignal } from './callSignals';
import {
  applyImTransportControl,
  RECALL_COMMAND,
  recalledMessageId,
  requestImTransportResync,
  tellsOfRecall,
} from './controls';
import type { ImEngineOwner } from './engineOwner';
import { dispatchImChatroomMessage } from './liveChatrooms';
import { historyScope, messageIndex, rememberMessage } from './rememberMessage';

/** `isHistory` is set for what restates an earlier message instead of bringing a new one. */
export type OnImMessage = (message: ImTransportMessage, isHistory?: boolean) => void;

const CALL_SIGNAL = 'call.signal';
const PRIVATE_CACHE_CHANGED = 'ZANT:PrivateCacheChanged';

/** Brings one envelope of the socket to where it belongs. Whatever it breaks, the next one comes through. */
export function routeEnvelope(
  owner: ImEngineOwner,
  envelope: ImTransportEnvelope,
  onMessage: OnImMessage | undefined,
): void {
  try {
    route(owner, envelope, onMessage);
  } catch (error) {
    owner.reportRefusedMessage(error);
  }
}

function route(
  owner: ImEngineOwner,
  envelope: ImTransportEnvelope,
  onMessage: OnImMessage | undefined,
): void {
  const { objectName } = envelope;
  if (objectName === CALL_SIGNAL) {
    announceImCallSignal();
    return;
  }
  if (objectName === PRIVATE_CACHE_CHANGED) {
    // Shown to the listener but not remembered, so it enters neither the index nor the archive.
    announceCacheChange(owner, envelope, onMessage);
    return;
  }
  const recalledId = objectName === RECALL_COMMAND ? recalledMessageId(envelope) : undefined;
  const recalled = messageIndex.get(recalledId ?? '');
  // In a private chat the other person's recall of the user's own message stops here, before
  // revision, archive or screen are touched. A message missing from the index has no known author
  // and passes; `keepRecall` then deals with the archive.
  if (recalled?.senderUserId === owner.userId && isOfOtherPerson(envelope)) return;
  // Counted before the early return below, so that recalls of unknown messages count too.
  if (tellsOfRecall(envelope)) owner.historyRevision += 1;
  if (recalledId !== undefined) {
    keepRecall(owner, envelope, recalledId);
    // The index has nothing to change, so a placeholder is shown and a resync requested. The
    // placeholder itself isn't remembered.
    if (!recalled) {
      onMessage?.(recallPlaceholder(envelope, recalledId), true);
      requestImTransportResync('recall');
      return;
    }
  }
  // A control that changes a message hands over the new copy, which is remembered before the
  // listener sees it.
  const isControl = applyImTransportControl(
    envelope,
    (messageUId) => messageIndex.get(messageUId),
    (message) => onMessage?.(rememberMessage(message), true),
  );
  if (isControl) return;
  // If mapping or remembering throws, neither receiver below hears of the message. Otherwise both
  // get the copy that the index keeps.
  const message = rememberMessage(mapTransportMessage(envelope, owner.userId));
  dispatchImChatroomMessage(message);
  onMessage?.(message);
}

function announceCacheChange(
  owner: ImEngineOwner,
  envelope: ImTransportEnvelope,
  onMessage: OnImMessage | undefined,
): void {
  try {
    onMessage?.(mapTransportMessage(envelope, owner.userId));
  } catch (error) {
    // Caught here, so that a bad cache notice is logged under its own name and not counted as a
    // refused message.
    captureError(error, { operation: 'im_cache_control_rejected' });
  }
}

/** Whether the other person of a private chat sent it: they can't take back what the user wrote. */
function isOfOtherPerson({ conversationType: type, senderId, targetId }: ImTransportEnvelope) {
  // With user u1 and friend u2, the chat's target is u2: sender u2 gives true, sender u1 false.
  return type === 'PERSON' && senderId === targetId;
}

function keepRecall(owner: ImEngineOwner, envelope: ImTransportEnvelope, messageUId: string): void {
  const scope = historyScope(owner, kindOf(envelope), envelope.targetId);
  // `takeBackOthers` is for a recall by the other person, whose target may be unknown to the
  // index. Other recalls leave a tombstone.
  const kept = isOfOtherPerson(envelope)
    ? imHistoryArchive.takeBackOthers(scope, messageUId)
    : imHistoryArchive.tombstone(scope, messageUId, 'recall');
  // Not awaited, so the `try` around `route` can't see a failure; it has to be caught here. The
  // recall goes on regardless.
  kept.catch((error) => {
    captureError(error, { operation: 'im_history_recall' });
  });
}

/**
 * Sender and `sentTime` are those of the recall, since the original message isn't known here.
 */
function recallPlaceholder(envelope: ImTransportEnvelope, messageUId: string): ImTransportMessage {
  return {
    messageUId,
    targetId: envelope.targetId,
    conversationType: conversationType(kindOf(envelope)),
    senderUserId: envelope.senderId,
    messageType: ImMessageType.RECALL,
    sentStatus: ImSentStatus.SENT,
    sentTime: readTransportTime(envelope.sentAt),
    recallTime: clock.now(),
    text: '',
  };
}

function kindOf({ conversationType: type }: ImTransportEnvelope): ImConversationKind {
  return type === 'GROUP' ? 'group' : 'private';
}
