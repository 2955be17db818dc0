import { captureError } from '@/api/log/captureError';
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import { appState } from '@/platform/app-state/appState';
import type { NativeImWriter } from '../nativeImWriter';
import type { NativeImSessionCapture } from '../sessionCapture';
import { receiveNativeImMessages } from './incomingMerge';

export interface QueuedMessage {
  readonly message: NativeImMessage;
  readonly owner: NativeImSessionCapture;
  readonly isCurrent: () => boolean;
  /** It restates what was there before. */
  readonly isHistory: boolean;
  /** Its mention is held back until it is known whether its sender is blocked. */
  readonly isMentionPending?: boolean;
  /**
   * Whether it shows in the list of conversations. Where nobody can tell here, the service's own list will.
   */
  readonly isListed: boolean | undefined;
}

/** The socket brings each message of a burst by itself, and each change draws the chat anew. */
const PAUSE_MS = 100;

/** The first message becomes a change of the store at once; all that follow within the pause become the next. */
export function createIncomingQueue(writer: NativeImWriter): (message: QueuedMessage) => void {
  let queue: QueuedMessage[] = [];
  let isPausing = false;

  function drain(): void {
    if (queue.length === 0) return;
    if (!isPausing) setTimeout(endPause, PAUSE_MS);
    isPausing = true;
    const arrived = queue.filter(({ isCurrent }) => isCurrent());
    queue = [];
    const [first] = arrived;
    if (!first) return;
    const { hydrateProfiles, refresh } = writer.getState();
    writer.batch(() => {
      receive(arrived, writer);
      const senders = arrived.filter(showsSender).map(({ message }) => message.senderUserId);
      if (senders.length > 0) hydrateProfiles(senders, first.owner, { senderDisplayOnly: true });
    });
    if (arrived.some(({ isListed }) => isListed === undefined)) {
      refresh({ conversationsOnly: true });
    }
  }

  function endPause(): void {
    isPausing = false;
    drain();
  }

  return (message) => {
    queue.push(message);
    // Behind other apps nothing is drawn, and the phone may hold timers back. A mention is looked for in the
    // chat as soon as it is confirmed.
    const mayWait = isPausing && appState.current() === 'active' && !message.isMentionPending;
    if (!mayWait) queueMicrotask(drain);
  };
}

function showsSender({ message, isListed }: QueuedMessage): boolean {
  return Boolean(isListed) && !message.outgoing && !message.recalled && !message.system;
}

function receive(arrived: readonly QueuedMessage[], writer: NativeImWriter): void {
  const deliveries = arrived.map(({ message, owner, isHistory, isMentionPending, isListed }) => ({
    message,
    currentUserId: owner.userId,
    authoritativeHistory: isHistory,
    includeConversation: isListed === true,
    pendingGroupMention: isMentionPending === true,
  }));
  try {
    receiveNativeImMessages(deliveries, writer);
  } catch (error) {
    captureError(error, { operation: 'native_im_receive_messages' });
  }
}
