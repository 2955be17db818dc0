/*
 * Turns loosely typed answers of the service into typed favourites, posts and folders. A parser
 * gives undefined for a record it can't identify, and readPage drops those while still counting
 * them. Other faulty fields of a favourite fall back to plain defaults, so one bad field does not
 * cost the whole entry.
 */
import { type ImRecord, recordsIn } from '@/im/requests/answers';
import type { ChatFavorite } from '../chat/types';

/** How many the service gives at once. */
export const FAVORITE_PAGE_SIZE = 20;

export interface ImSocialFavoriteItem extends ChatFavorite {
  /** 0 in no folder. */
  readonly folderId: number;
}

/** A post that was saved in the feed. */
export type ImSocialFavoritePost = Pick<ImSocialFavoriteItem, 'id' | 'content' | 'mediaUrls'>;

export interface ImSocialFolder {
  readonly id: number;
  readonly name: string;
}

/** A page of a list. What has no id is left out, but counts for where the next page begins. */
export interface RecordPage<T> {
  readonly records: readonly T[];
  readonly received: number;
  readonly hasMore: boolean;
}

export function readPage<T>(
  answer: ImRecord,
  field: string,
  parse: (record: ImRecord) => T | undefined,
): RecordPage<T> {
  // The count is taken before parsing. If 20 records arrive and one has no id, records holds 19,
  // received is 20 and hasMore is true. A list of exactly 20 also says hasMore; the next page is
  // then empty and ends it.
  const received = recordsIn(answer, field);
  return {
    records: received.map(parse).filter((record) => record !== undefined),
    received: received.length,
    hasMore: received.length === FAVORITE_PAGE_SIZE,
  };
}

export function parseFavoriteItem(record: ImRecord): ImSocialFavoriteItem | undefined {
  const post = parseFavoritePost(record);
  const { itemType, folderId } = record;
  return (
    post && {
      ...post,
      itemType: itemType === 'media' || itemType === 'url' ? itemType : 'text',
      folderId: typeof folderId === 'number' ? folderId : 0,
    }
  );
}

export function parseFavoritePost(record: ImRecord): ImSocialFavoritePost | undefined {
  const { id, content, mediaUrls } = record;
  if (!isId(id)) return undefined;
  return {
    id,
    content: typeof content === 'string' ? content : '',
    mediaUrls: Array.isArray(mediaUrls) ? mediaUrls.filter((url) => typeof url === 'string') : [],
  };
}

/**
 * Stricter than for favourites: a folder's id must be an integer, and a folder without a name is
 * dropped.
 */
export function parseFolder({ id, name }: ImRecord): ImSocialFolder | undefined {
  return Number.isSafeInteger(id) && typeof name === 'string'
    ? { id: Number(id), name }
    : undefined;
}

/**
 * Zero and negative integers pass, while fractions, integers too large to be exact and the empty
 * string do not.
 */
function isId(id: unknown): id is string | number {
  return Number.isSafeInteger(id) || (typeof id === 'string' && id !== '');
}
