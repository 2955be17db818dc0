/*
 * Keeps a list of social notices for each owner in key-value storage and mirrors the open owner's
 * list into the store. The module's functions read the whole list, change it and write it back,
 * and take the owner as an argument; the inbox object remembers the owner and shows the result.
 * Saving doesn't touch the store, so refresh has to follow it.
 */
import { isRecord } from '@/api/isRecord';
import { parseJson } from '@/api/parseJson';
import { isFilledText } from '@/im/requests/answers';
import { clock } from '@/platform/clock/clock';
import { keyValue } from '@/platform/key-value/keyValue';
import type { NativeImOperations } from '../nativeImOperations';
import type {
  NativeImBusinessNotification,
  NativeImBusinessNotificationInboxItem,
} from '../nativeImState';
import type { NativeImWriter } from '../nativeImWriter';
import { isNoticeId } from './businessNotifications';

type Items = readonly NativeImBusinessNotificationInboxItem[];

/** The notices of the social feed that this phone keeps, as the store shows them. */
export interface NativeImBusinessInbox
  extends Pick<
    NativeImOperations,
    'markBusinessNotificationRead' | 'markAllBusinessNotificationsRead'
  > {
  /**
   * Whose notices the store shows from now on: the account whose messages the phone keeps, else the
   * messaging user; nobody's without an owner.
   */
  open(owner: string | undefined): void;
  /** After something was saved. */
  refresh(): void;
}

const KEY = '@zant/native-im/business-notification-inbox/v1/';
const MAX_ITEMS = 100;

export function createNativeImBusinessInbox(writer: NativeImWriter): NativeImBusinessInbox {
  let owner: string | undefined;

  function show(items: Items): void {
    const unread = items.filter(({ readAt }) => readAt === undefined);
    writer.write({
      businessNotificationItems: items,
      businessNotificationUnreadCount: unread.length,
    });
  }

  // False tells the caller that no owner is open and nothing was marked.
  function markRead(messageIds?: readonly string[]): boolean {
    if (!owner) return false;
    show(markNativeImBusinessNotificationInboxRead(owner, messageIds));
    return true;
  }

  const refresh = () => show(owner ? readNativeImBusinessNotificationInbox(owner) : []);
  return {
    open: (next) => {
      owner = next?.trim();
      // Batched, so that the last owner's latest notice and list go away together.
      writer.batch(() => {
        writer.write({ businessNotification: undefined });
        refresh();
      });
    },
    refresh,
    markBusinessNotificationRead: async (messageId) => markRead([messageId]),
    markAllBusinessNotificationsRead: async () => markRead(),
  };
}

/** Only notices of the social feed are kept. */
export function isNativeImBusinessNotificationInboxItem<
  Notice extends Pick<NativeImBusinessNotification, 'kind'>,
>(notice: Notice): notice is Notice & Pick<NativeImBusinessNotificationInboxItem, 'kind'> {
  return notice.kind === 'social-mention' || notice.kind === 'social-following';
}

/** The newest comes first. */
export function readNativeImBusinessNotificationInbox(owner: string): Items {
  const key = inboxKey(owner);
  const stored = key && parseJson(keyValue.get(key) ?? '');
  // Entries that fail the check are left out one by one, so a single bad entry doesn't cost the
  // owner the whole list.
  return Array.isArray(stored) ? newestFirst(stored.filter(isItem)) : [];
}

/** A notice that is kept already stays in its place, read or not. */
export function saveNativeImBusinessNotificationInboxItem(
  owner: string,
  notice: NativeImBusinessNotification,
): Items {
  const items = readNativeImBusinessNotificationInbox(owner);
  if (!isNativeImBusinessNotificationInboxItem(notice)) return items;
  const held = items.find(({ messageId }) => messageId === notice.messageId);
  // A notice kept since 100 and read at 150 that comes again at 200 keeps both times, while its
  // text and data are taken from the new copy.
  const { receivedAt, readAt } = held ?? { receivedAt: clock.now() };
  const item = { ...notice, receivedAt, ...(readAt !== undefined && { readAt }) };
  // Putting it first doesn't settle its place: write sorts by receivedAt, so a held notice goes
  // back among its neighbours.
  return write(owner, [item, ...items.filter((one) => one !== held)]);
}

/** All of them when none are named. */
export function markNativeImBusinessNotificationInboxRead(
  owner: string,
  messageIds?: readonly string[],
): Items {
  const readAt = clock.now();
  const items = readNativeImBusinessNotificationInbox(owner).map((item) => {
    const isMeant = messageIds === undefined || messageIds.includes(item.messageId);
    // The first reading time stands; marking again doesn't move it.
    return isMeant && item.readAt === undefined ? { ...item, readAt } : item;
  });
  return write(owner, items);
}

function write(owner: string, items: Items): Items {
  const key = inboxKey(owner);
  // An owner that can't form a key has nothing stored, and the empty result matches what a read
  // would give.
  if (!key) return [];
  const kept = newestFirst(items);
  keyValue.set(key, JSON.stringify(kept));
  return kept;
}

function newestFirst(items: Items): Items {
  // Copies first, since sort works in place. The cut comes after the sort, so a 101st notice
  // pushes out the oldest, even if that is unread.
  return [...items].sort((one, other) => other.receivedAt - one.receivedAt).slice(0, MAX_ITEMS);
}

/**
 * Trimmed here as well as in open, so both spellings of an owner reach the same entry.
 */
function inboxKey(owner: string): string | undefined {
  const name = owner.trim();
  return isNoticeId(name) ? KEY + encodeURIComponent(name) : undefined;
}

/**
 * Stored data may have any shape. The times must be finite numbers because the sort subtracts
 * them, and a missing readAt is valid: it means unread.
 */
function isItem(value: unknown): value is NativeImBusinessNotificationInboxItem {
  if (!isRecord(value)) return false;
  const { messageId, kind, title, body, data, receivedAt, readAt } = value;
  return (
    isNoticeId(messageId) &&
    (kind === 'social-mention' || kind === 'social-following') &&
    isFilledText(title) &&
    isFilledText(body) &&
    isRecord(data) &&
    Number.isFinite(receivedAt) &&
    (readAt === undefined || Number.isFinite(readAt))
  );
}
