/*
 * Turns the remarks and tags of one owner into JSON on the phone and back, and works out the new
 * record when the service answers. Reading tries the newer format, then the older one, then falls
 * back to an empty record; writing uses the newer one. `mergeRemarks` takes in a whole list and
 * `withContact` a single contact. Both build new collections and leave the held ones alone, as
 * snapshots share them.
 */
import { isRecord } from '@/api/isRecord';
import { captureError } from '@/api/log/captureError';
import { isListOf } from '@/im/model/recordShape';
import { isFilledText } from '@/im/requests/answers';
import {
  type ImContactMetadata,
  isContactRemark,
  isContactTags,
} from '@/im/requests/contacts/contactMetadata';
import { keyValue } from '@/platform/key-value/keyValue';

/** What one user calls others, and the tags they have given them; all by user id. */
export interface ContactRemarks {
  readonly remarks: ReadonlyMap<string, string>;
  readonly tags: ReadonlyMap<string, readonly string[]>;
  /** Whom the service knows; other remarks are of this phone only. */
  readonly syncedUserIds: ReadonlySet<string>;
}

export const NO_CONTACT_REMARKS: ContactRemarks = {
  remarks: new Map(),
  tags: new Map(),
  syncedUserIds: new Set(),
};

/** What can't be read counts as missing: the next answer of the service takes its place. */
export function readStoredRemarks(owner: string): ContactRemarks {
  // `read` gives undefined for a missing entry as well as for a broken one, so both lead to the
  // next choice.
  return read(2, owner, parseRecord) ?? read(1, owner, parseOldest) ?? NO_CONTACT_REMARKS;
}

export function storeRemarks(owner: string, { remarks, tags, syncedUserIds }: ContactRemarks) {
  // Tags are left out when there are none, and come back as an empty map.
  const stored = {
    remarks: Object.fromEntries(remarks),
    syncedUserIds: [...syncedUserIds],
    ...(tags.size > 0 && { tags: Object.fromEntries(tags) }),
  };
  keyValue.set(storageKey(2, owner), JSON.stringify(stored));
}

/** The service's list holds; somebody whom it has never known keeps their remark. */
export function mergeRemarks(
  held: ContactRemarks,
  contacts: readonly ImContactMetadata[],
): ContactRemarks {
  const remarks = new Map(held.remarks);
  const tags = new Map<string, readonly string[]>();
  // Clears those whom the service knew, so that one missing from its new list is gone. With Ann
  // synced and Bob only on the phone, a list of just Cleo leaves Bob and Cleo. Tags start empty,
  // as no phone-only ones are kept.
  for (const userId of held.syncedUserIds) remarks.delete(userId);
  for (const contact of contacts) {
    put(remarks, contact.userId, contact.remark);
    put(tags, contact.userId, contact.tags);
  }
  return { remarks, tags, syncedUserIds: new Set(contacts.map(({ userId }) => userId)) };
}

export function withContact(held: ContactRemarks, contact: ImContactMetadata): ContactRemarks {
  const { userId, remark } = contact;
  const remarks = new Map(held.remarks);
  const tags = new Map(held.tags);
  put(remarks, userId, remark);
  put(tags, userId, contact.tags);
  // From now on the service's list decides about this contact, even if the remark was only on the
  // phone before.
  return { remarks, tags, syncedUserIds: new Set(held.syncedUserIds).add(userId) };
}

function put<T extends { readonly length: number }>(
  entries: Map<string, T>,
  userId: string,
  value: T,
): void {
  // No entry is ever empty: a cleared remark or an empty list of tags removes the key.
  if (value.length > 0) entries.set(userId, value);
  else entries.delete(userId);
}

function read(
  version: number,
  owner: string,
  parse: (value: unknown) => ContactRemarks,
): ContactRemarks | undefined {
  try {
    const text = keyValue.get(storageKey(version, owner));
    return text === null ? undefined : parse(JSON.parse(text));
  } catch (error) {
    captureError(error, { operation: 'native_im_contact_remarks_storage' });
    return undefined;
  }
}

function storageKey(version: number, owner: string): string {
  return `zant.im.contact-remarks.v${version}:${encodeURIComponent(owner)}`;
}

function parseRecord(value: unknown): ContactRemarks {
  // Without a valid list of synced ids nobody could tell which remarks are only on the phone, so
  // the whole record is refused.
  if (!isRecord(value) || !isListOf(isFilledText)(value.syncedUserIds)) {
    throw new Error('Invalid contact remarks sync storage');
  }
  return {
    remarks: parseRemarks(value.remarks),
    tags: entriesOf(value.tags, isContactTags),
    syncedUserIds: new Set(value.syncedUserIds as string[]),
  };
}

/** The oldest versions of the app kept remarks only, and only on the phone. */
function parseOldest(value: unknown): ContactRemarks {
  // Nobody counts as synced, so `mergeRemarks` keeps these remarks until the service names the
  // same contact.
  return { ...NO_CONTACT_REMARKS, remarks: parseRemarks(value) };
}

function parseRemarks(value: unknown): ReadonlyMap<string, string> {
  if (!isRecord(value)) throw new Error('Invalid contact remarks storage');
  return entriesOf(value, isContactRemark);
}

function entriesOf<T>(
  value: unknown,
  isValid: (entry: unknown) => entry is T,
): ReadonlyMap<string, T> {
  const entries = isRecord(value) ? Object.entries(value) : [];
  // A single bad entry is dropped, and the others stay.
  return new Map(entries.filter((entry): entry is [string, T] => isValid(entry[1])));
}
