/*
 * Sorts what the transport brings: control messages change caches, notices go to the business
 * inbox, and chat messages are queued for the store and may raise an alert. A chat message travels
 * as an `Arrival`, together with the session it came under, and `receive` chooses its way by
 * sender and kind of chat. Ways that have to wait for an answer ask `isCurrent` again afterwards,
 * so that a message doesn't go on into a session that has ended meanwhile.
 */
import { captureError } from '@/api/log/captureError';
import { isGroupMembershipControl } from '../model/groups/membershipControl';
import type { NativeImMessage } from '../model/nativeImMessage';
import { retiredImUserIds, visibleRetiredImMessage } from '../model/retiredUsers';
import { toNativeImMessage } from '../model/toNativeImMessage';
import type { ImTransportMessage } from '../model/transportMessage';
import { groupJoinActorId } from '../model/unreadCounts';
import { listImPrivateBlocks, peekImPrivateBlocks } from '../requests/privateBlocks';
import type { ImAccountScope } from '../storage/snapshot/types';
import { acceptBusinessNotification } from './alerts/acceptBusinessNotification';
import { alertToMessage } from './alerts/alertToMessage';
import type { NativeImBusinessInbox } from './alerts/businessInbox';
import {
  isNativeImBusinessNotificationMessage,
  parseNativeImBusinessNotification,
} from './alerts/businessNotifications';
import { isNativeImCallAudioActive } from './alerts/callAudio';
import { setForegroundMessageSoundGuard } from './alerts/notificationAlerts';
import { applyPrivateCacheControl, isPrivateCacheControl } from './caches/privateCaches';
import { seedNativeImSenderDisplay } from './caches/profiles';
import { nativeImResourceScope } from './caches/resourceCache';
import type { NativeImChats } from './chatOperations';
import {
  applyNativeImGroupCacheEvent,
  groupMembershipScope,
  invalidateGroupMembership,
} from './groups/groupChanges';
import { confirmNativeImGroupMention } from './incoming/incomingMerge';
import { mayWriteDirectly } from './incoming/incomingPermission';
import { createIncomingQueue } from './incoming/incomingQueue';
import type { NativeImWriter } from './nativeImWriter';
import {
  captureNativeImSession,
  isNativeImSessionCurrent,
  type NativeImSessionCapture,
} from './sessionCapture';

/** What the pipeline asks of the runtime around it; the rest are operations of the store. */
export interface NativeImIncomingPorts {
  readonly writer: NativeImWriter;
  readonly inbox: Pick<NativeImBusinessInbox, 'refresh'>;
  readonly readRejoinedGroup: NativeImChats['readRejoinedGroup'];
  /** Whose messages this phone keeps. */
  readonly accountScope: () => ImAccountScope | undefined;
}

/** `isCurrent` tells whether the listeners stand by which the message came; the transport sets `isHistory`. */
export type HandleIncomingMessage = (
  message: ImTransportMessage,
  isCurrent: () => boolean,
  isHistory?: boolean,
) => void;

/** A message on its way into the store. */
interface Arrival {
  /**
   * Kept beside the converted message because the sender's display data is taken from here.
   */
  readonly transportMessage: ImTransportMessage;
  readonly message: NativeImMessage;
  /**
   * The session as it was on arrival. Cache scopes are built from its generation and user, and not
   * from whoever is signed in later.
   */
  readonly owner: NativeImSessionCapture;
  readonly isCurrent: () => boolean;
  /** Restates what was there before: it is neither unread nor worth an alert. */
  readonly isHistory: boolean;
}

/** Brings each message that the transport hands over to where it belongs. */
export function createNativeImIncoming(ports: NativeImIncomingPorts): HandleIncomingMessage {
  const { writer, inbox, readRejoinedGroup, accountScope } = ports;
  const enqueue = createIncomingQueue(writer);
  // Given as a function, so that call audio is looked at whenever the guard is asked and not once
  // when the pipeline is made.
  setForegroundMessageSoundGuard(() => !isNativeImCallAudioActive());

  function deliver(arrival: Arrival, isMentionPending = false): void {
    const { message, transportMessage, owner, isHistory } = arrival;
    const { senderUserId, outgoing, recalled, system } = message;
    // Own, recalled and system messages don't teach us how a sender is to be shown.
    if (!outgoing && !recalled && !system) {
      const scope = nativeImResourceScope(owner.generation, owner.userId);
      const source = isHistory ? 'replay' : 'live';
      seedNativeImSenderDisplay(scope, senderUserId, transportMessage.senderDisplay, source);
    }
    // Listed without further question, so callers must have settled before that the chat may
    // appear. `receiveFromPerson` goes past this function when that is refused or unknown.
    enqueue({ ...arrival, isMentionPending, isListed: true });
  }

  function alert({ message, owner, isCurrent, isHistory }: Arrival): void {
    if (isHistory) return;
    alertToMessage(message, owner, accountScope()?.address, writer.getState(), isCurrent);
  }

  /** Who may not write directly asks to be let in first: until then their messages stay out of the list. */
  async function receiveFromPerson(arrival: Arrival): Promise<void> {
    const { message, owner, isCurrent } = arrival;
    const scope = nativeImResourceScope(owner.generation, owner.userId);
    // Has three values: true, false, and undefined when the permission couldn't be read. The last
    // must not be taken for a refusal.
    let isAllowed: boolean | undefined;
    try {
      isAllowed = await mayWriteDirectly(scope, message.targetId);
    } catch (error) {
      // A failure after the session has ended is of no interest. Otherwise it is logged, and the
      // message goes on with its permission unknown.
      if (isCurrent()) captureError(error, { operation: 'native_im_private_incoming_permission' });
    }
    if (!isCurrent()) return;
    if (isAllowed) {
      deliver(arrival);
      alert(arrival);
    } else {
      // Kept, but without an alert and without noting how the sender is shown. False keeps the
      // chat out of the list; undefined leaves that to the list of the service.
      enqueue({ ...arrival, isListed: isAllowed });
    }
  }

  /** Whom the user has blocked can't call them by a mention. */
  async function receiveFromGroup(arrival: Arrival): Promise<void> {
    const { message, owner, isCurrent, isHistory } = arrival;
    const { senderUserId, mentioned, recalled } = message;
    // Looks only at what is in memory. When the blocks are known, the message is delivered without
    // any wait.
    const blocks = peekImPrivateBlocks(owner.userId);
    if (blocks && !blocks.has(senderUserId)) {
      deliver(arrival);
      alert(arrival);
      return;
    }
    // Serves two cases: a sender known to be blocked, whose mention is dropped for good, and
    // unknown blocks, where it may be put back below.
    const withoutMention = { ...message, mentioned: undefined };
    const isMentionPending = !blocks && mentioned !== undefined && !recalled;
    // Delivered before the blocks are asked for, so that a slow or failed request delays just the
    // mention and the alert, not the message.
    deliver({ ...arrival, message: withoutMention }, isMentionPending);
    if (blocks) return;
    try {
      const isBlocked = (await listImPrivateBlocks(owner.userId)).has(senderUserId);
      if (isBlocked || !isCurrent()) return;
      if (isMentionPending) {
        // Puts the mention back on the message delivered above: a row with one unread message and
        // no mention goes to one and one.
        confirmNativeImGroupMention(withoutMention, message, owner.userId, isHistory, writer);
      }
      alert(arrival);
    } catch (error) {
      // The message stays in the store without its mention, and no alert is given.
      if (isCurrent()) captureError(error, { operation: 'native_im_group_incoming_blocks' });
    }
  }

  function receive(arrival: Arrival): void {
    const { message, owner, isHistory } = arrival;
    const { conversationKind, targetId, outgoing, system } = message;
    const isOfGroup = conversationKind === 'group';
    // Applies when the user themselves has joined. Replayed history is left out, since an old join
    // says nothing about access today.
    if (isOfGroup && !isHistory && groupJoinActorId(message) === owner.userId) {
      const { groups, recordJoinedGroup } = writer.getState();
      if (!groups.some(({ id }) => id === targetId)) recordJoinedGroup();
      // Whoever was sent away before was last told that they have no access.
      const membership = groupMembershipScope(owner.generation, owner.userId, targetId);
      // Has to come before `readRejoinedGroup`, so that the old refusal is gone by the time the
      // group is read again.
      invalidateGroupMembership(membership, [owner.userId]);
      readRejoinedGroup(targetId);
    }
    // These need no permission and give no alert. A system message in a private chat isn't among
    // them; it goes through `receiveFromPerson`.
    if (outgoing || (isOfGroup && system)) deliver(arrival);
    else if (isOfGroup) receiveFromGroup(arrival);
    else receiveFromPerson(arrival);
  }

  return (transportMessage, isAttemptCurrent, isHistory = false) => {
    const { session } = writer.getState();
    const owner = captureNativeImSession(session);
    // Both have to hold: the listeners still stand, and the session is still the one captured on
    // arrival. Either may end while a request is under way.
    const isCurrent = () => isAttemptCurrent() && isNativeImSessionCurrent(session, owner);
    if (!owner || !isCurrent()) return;
    const { userId, generation } = owner;
    if (isPrivateCacheControl(transportMessage)) {
      const isNews = applyPrivateCacheControl(transportMessage, userId);
      // Whom the user has let in by now has a chat in the list.
      if (isNews) void writer.getState().refresh({ conversationsOnly: true });
      return;
    }
    // Must run before the return below, or membership controls would be dropped without having
    // touched the caches.
    applyNativeImGroupCacheEvent(transportMessage, generation, userId);
    if (isGroupMembershipControl(transportMessage)) return;
    const retired = retiredImUserIds(session.payloadRef.current ?? undefined);
    if (retired.has(transportMessage.senderUserId ?? '')) return;

    if (isNativeImBusinessNotificationMessage(transportMessage)) {
      // A notice that can't be parsed ends here too, and doesn't turn up as a chat message.
      const notice = parseNativeImBusinessNotification(transportMessage);
      const inboxOwner = accountScope()?.accountId ?? userId;
      const recipient = { writer, inbox, inboxOwner, session: owner, isCurrent };
      if (notice) acceptBusinessNotification(notice, recipient);
      return;
    }
    const converted = toNativeImMessage(transportMessage, userId);
    const message = converted && visibleRetiredImMessage(converted, retired);
    // The check of the sender above doesn't cover the user's own messages to somebody retired:
    // there the sender is the user, and the retired one is the target.
    if (!message || (message.conversationKind === 'private' && retired.has(message.targetId))) {
      return;
    }
    receive({ transportMessage, message, owner, isCurrent, isHistory });
  };
}
