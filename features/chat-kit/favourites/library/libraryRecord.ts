import { isRecord } from '@/api/isRecord';
import { parseJson } from '@/api/parseJson';
import type { FavoriteType } from '../favoriteDraft';

export type NativeImLocalLibraryKind = 'favorites' | 'stickers';

export interface NativeImLocalLibraryAttachment {
  readonly kind: 'image' | 'video' | 'file';
  /** Of the library's own copy. */
  readonly uri: string;
  readonly name: string;
  readonly mimeType: string;
  /** In bytes. */
  readonly size: number;
  /** In seconds. */
  readonly duration?: number;
  /** To be sent as it is. */
  readonly original: boolean;
}

export interface NativeImLocalLibraryItem {
  /** Rises from item to item. */
  readonly id: number;
  readonly itemType: FavoriteType;
  /** Of a file its name, which may be missing. */
  readonly content: string;
  /** The attachment's address, if there is one. */
  readonly mediaUrls: readonly string[];
  /** Names the message that was saved. */
  readonly sourceMessageId?: string;
  /** ISO 8601. */
  readonly createdAt: string;
  readonly attachment?: NativeImLocalLibraryAttachment;
}

/** One kind of things that one user keeps. */
export interface LibraryOwner {
  readonly kind: NativeImLocalLibraryKind;
  readonly scope: string;
  readonly key: string;
  readonly directory: string;
}

const VERSION = 1;
const FILE_NAME = /^[0-9a-f-]{36}\.[a-z0-9]{1,10}$/;
const ITEM_TYPES: readonly unknown[] = ['text', 'media', 'url'];
const FILE_KINDS = { favorites: ['image', 'video', 'file'], stickers: ['image'] } as const;

export function writeLibrary(
  { scope }: LibraryOwner,
  items: readonly NativeImLocalLibraryItem[],
): string {
  return JSON.stringify({ version: VERSION, scope, items });
}

/** One fault closes the whole library: what a record of ours doesn't say can't be guessed. */
export function parseLibrary(
  text: string,
  owner: LibraryOwner,
): readonly NativeImLocalLibraryItem[] {
  const record = parseJson(text);
  const isOurs = isRecord(record) && record.version === VERSION && record.scope === owner.scope;
  const items = isOurs ? record.items : undefined;
  if (!Array.isArray(items) || !items.every((item) => isItem(item, owner))) {
    throw new Error('social.localLibraryUnavailable');
  }
  return items;
}

export function isKeptKind(kind: unknown, library: NativeImLocalLibraryKind): boolean {
  return FILE_KINDS[library].some((each) => each === kind);
}

function isItem(item: unknown, owner: LibraryOwner): item is NativeImLocalLibraryItem {
  if (!isRecord(item)) return false;
  const { id, itemType, content, createdAt, mediaUrls, attachment } = item;
  const isFilled =
    Number.isSafeInteger(id) &&
    ITEM_TYPES.includes(itemType) &&
    typeof content === 'string' &&
    typeof createdAt === 'string';
  if (!isFilled || !Array.isArray(mediaUrls)) return false;
  if (attachment === undefined) return itemType !== 'media' && mediaUrls.length === 0;
  return (
    isAttachment(attachment, owner) && mediaUrls.length === 1 && mediaUrls[0] === attachment.uri
  );
}

function isAttachment(
  attachment: unknown,
  { kind: library, directory }: LibraryOwner,
): attachment is NativeImLocalLibraryAttachment {
  if (!isRecord(attachment)) return false;
  const { kind, uri, name, mimeType, size } = attachment;
  return (
    isKeptKind(kind, library) &&
    typeof uri === 'string' &&
    uri.startsWith(directory) &&
    FILE_NAME.test(uri.slice(directory.length)) &&
    typeof name === 'string' &&
    typeof mimeType === 'string' &&
    Number.isSafeInteger(size) &&
    Number(size) > 0
  );
}
