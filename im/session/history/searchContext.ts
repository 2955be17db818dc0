/*
 * Holds the list that a chat shows while it is open at one searched message. `open` publishes at
 * once what the chat has loaded around the message, then `readWindow` fetches a page that ends at
 * it and the window is published again. The message is looked up among the loaded ones, then in
 * the transport's index, then in the page itself. A result is dropped when its opening has ended
 * or the session has changed.
 */
import { createSignal } from '@/platform/signal/createSignal';
import '@/ui/i18n/messages/chatErrors';
import { captureError } from '@/api/log/captureError';
import { NATIVE_IM_HISTORY_PAGE_SIZE } from '@/im/model/messageBudget';
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import { retiredImUserIds } from '@/im/model/retiredUsers';
import { getImMessages } from '@/im/transport/history';
import { getImMessageById, getImMessageByUid } from '@/im/transport/messageActions';
import { t } from '@/ui/i18n/t';
import {
  captureNativeImSession,
  isNativeImSessionCurrent,
  type NativeImSessionRefs,
} from '../sessionCapture';
import { toHistoryMessages } from './historyMessages';
import { readThroughChanges } from './readThroughChanges';
import {
  isSearchedMessage,
  type NativeImSearchTarget,
  searchedLocalNumber,
  searchWindowAround,
} from './searchWindow';

type Messages = readonly NativeImMessage[];

/** What a chat lists while it is open at one message. */
export interface NativeImSearchWindow {
  /** The one that was given to `open`, so that nobody takes an older window for theirs. */
  readonly target: NativeImSearchTarget;
  readonly messages: Messages;
  readonly loading: boolean;
  /** A text to show. */
  readonly error: string | null;
}

export interface NativeImSearchContext {
  getWindow(): NativeImSearchWindow | null;
  subscribe(listener: () => void): () => void;
  /** Shows what the chat has loaded of the message's surroundings, then what there is. Gives what ends it. */
  open(target: NativeImSearchTarget, chatMessages: Messages): () => void;
}

export function createNativeImSearchContext(session: NativeImSessionRefs): NativeImSearchContext {
  const changes = createSignal();
  let window: NativeImSearchWindow | null = null;

  // The window is set before the signal, so a listener that calls `getWindow` gets the new one.
  function publish(next: NativeImSearchWindow): void {
    window = next;
    changes.emit();
  }

  return {
    getWindow: () => window,
    subscribe: changes.subscribe,
    open: (target, chatMessages) => {
      const owner = captureNativeImSession(session);
      // Without a session nothing is published, and the window stays what it was.
      if (!owner) return () => {};
      // Belongs to this one opening, so ending an older one does not stop a newer one.
      let isOpen = true;
      const isCurrent = () => isOpen && isNativeImSessionCurrent(session, owner);
      const retired = retiredImUserIds(session.payloadRef.current ?? undefined);
      const reader = { userId: owner.userId, retired, isCurrent };

      // A copy known to be recalled is passed over here; the page then decides what becomes of it.
      const loaded = chatMessages.find((each) => !each.recalled && isSearchedMessage(each, target));
      const messages = loaded ? searchWindowAround(loaded, chatMessages) : [];
      publish({ target, messages, loading: true, error: null });
      const unavailable = () => t('social.messageUpgradeSearchResultUnavailable');
      readWindow(target, loaded, reader).then(
        (found) => {
          if (!isCurrent()) return;
          // Null means recalled: the messages shown so far are taken away and the error text
          // appears.
          const error = found ? null : unavailable();
          publish({ target, messages: found ?? [], loading: false, error });
        },
        (error) => {
          if (!isCurrent()) return;
          captureError(error, { operation: 'native_im_search_context' });
          // After a failed read the loaded messages stay, next to the error text.
          publish({ target, messages, loading: false, error: unavailable() });
        },
      );
      return () => {
        // Stops later publishing only. The read goes on, and the last window stays in place.
        isOpen = false;
      };
    },
  };
}

interface Reader {
  readonly userId: string;
  readonly retired: ReadonlySet<string>;
  readonly isCurrent: () => boolean;
}

/** Null for a message that has been recalled. */
async function readWindow(
  target: NativeImSearchTarget,
  loaded: NativeImMessage | undefined,
  { userId, retired, isCurrent }: Reader,
): Promise<Messages | null> {
  const { kind, targetId, messageSentTime } = target;
  const known = loaded ?? findIndexed(target, userId, retired);
  const sentTime = known?.sentTime ?? messageSentTime;
  // Catches a missing time as well as 0, negative values and NaN.
  if (!sentTime || !(sentTime > 0)) throw new Error('MESSAGE_NOT_LOADED');
  // The page holds what was sent before the given time, so 1 is added to include the message
  // itself: for one sent at 5000 it asks for what came before 5001.
  const read = () =>
    getImMessages(
      kind,
      targetId,
      sentTime + 1,
      NATIVE_IM_HISTORY_PAGE_SIZE,
      'local-remote',
      userId,
    );
  const page = toHistoryMessages(await readThroughChanges(read, isCurrent), userId, retired);
  const copies = page.filter((message) => isSearchedMessage(message, target));
  // The page may know of a recall that the loaded or indexed copy has not heard of, so it is
  // checked before that copy is used.
  if (copies.some(({ recalled }) => recalled)) return null;
  const found = known ?? copies[0];
  if (!found) throw new Error('MESSAGE_NOT_LOADED');
  return searchWindowAround(found, page);
}

/** Among all that this run of the app has seen. */
function findIndexed(
  target: NativeImSearchTarget,
  userId: string,
  retired: ReadonlySet<string>,
): NativeImMessage | undefined {
  // An id of the form "local:12" is looked up by the number 12, other ids by the server's id.
  const number = searchedLocalNumber(target);
  try {
    const row =
      number === undefined
        ? getImMessageByUid(target.messageId, userId)
        : getImMessageById(number, userId);
    const [message] = toHistoryMessages([row], userId, retired);
    // A row that is recalled or belongs to another chat counts as not found, which leaves the
    // search to the page.
    return message && !message.recalled && isSearchedMessage(message, target) ? message : undefined;
  } catch (error) {
    // The page finds it by its time.
    if (target.messageSentTime) return undefined;
    // Without a time the page cannot be read either, so the failure goes up to `open`, which shows
    // the error text.
    throw error;
  }
}
