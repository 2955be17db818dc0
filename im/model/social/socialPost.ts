/*
 * Builds posts and comments for the social pages out of unknown records. Both parsers read the
 * author first and give up without one, then check their own id and content. Fields that a card
 * can do without fall back to an empty text, zero, false or null instead of refusing the record.
 */
import { isRecord } from '@/api/isRecord';
import { parseSocialPostId } from '../notificationRoutes';

export interface ImSocialAuthor {
  readonly authorSocialUid: string;
  /** The public id where the author has no name. */
  readonly authorName: string;
  readonly authorPortraitUri: string;
  readonly selectedAvatarFrame: string;
}

export interface ImSocialPost extends ImSocialAuthor {
  readonly id: number;
  /** In milliseconds; null where nobody tells. */
  readonly createdAt: number | null;
  readonly content: string;
  readonly mediaUrls: readonly string[];
  readonly likeCount: number;
  readonly commentCount: number;
  readonly favoriteCount: number;
  readonly liked: boolean;
  readonly favorited: boolean;
}

export interface ImSocialComment extends ImSocialAuthor {
  readonly id: string;
  readonly content: string;
}

/** Undefined for a record that lacks what every card shows. */
export function parseImSocialPost(record: unknown): ImSocialPost | undefined {
  // This refuses anything but a record already; isRecord comes again below so that the compiler
  // knows the type here too.
  const author = parseAuthor(record);
  if (!author || !isRecord(record)) return undefined;
  const { id, content, mediaUrls } = record;
  // The id must be a number that parseSocialPostId gives back unchanged; the text "12" is refused.
  const isPost = typeof id === 'number' && parseSocialPostId(id) === id;
  if (!isPost || typeof content !== 'string' || !Array.isArray(mediaUrls)) return undefined;
  // Numeric texts count too: "3.7" becomes 3, -2 becomes 0, and a missing field, which gives NaN,
  // becomes 0.
  const count = (field: string) => Math.max(0, Math.trunc(Number(record[field])) || 0);
  return {
    ...author,
    id,
    createdAt: parseTime(record.createdAt),
    content,
    mediaUrls: mediaUrls.filter((url) => typeof url === 'string' && url !== ''),
    likeCount: count('likeCount'),
    commentCount: count('commentCount'),
    favoriteCount: count('favoriteCount'),
    liked: record.liked === true,
    favorited: record.favorited === true,
  };
}

/**
 * Gives a copy with the count moved by delta. It stops at zero: a post with 0 comments and a delta
 * of -1 stays at 0.
 */
export function countComment(post: ImSocialPost, delta: number): ImSocialPost {
  return { ...post, commentCount: Math.max(0, post.commentCount + delta) };
}

export function parseImSocialComment(record: unknown): ImSocialComment | undefined {
  const author = parseAuthor(record);
  if (!author || !isRecord(record)) return undefined;
  const { id, content } = record;
  // Comment ids may be texts or numbers, and leave as texts: 7 becomes "7". Unlike a post's id, 0
  // is accepted.
  const isNamed = (typeof id === 'string' && id !== '') || typeof id === 'number';
  if (!isNamed || typeof content !== 'string') return undefined;
  return { ...author, id: String(id), content };
}

/**
 * The social uid is the one field an author must have, and it stands in for a blank name. Since
 * texts are trimmed, a uid of mere spaces counts as missing.
 */
function parseAuthor(record: unknown): ImSocialAuthor | undefined {
  if (!isRecord(record)) return undefined;
  const text = (field: string) => {
    const value = record[field];
    return typeof value === 'string' ? value.trim() : '';
  };
  const authorSocialUid = text('authorSocialUid');
  if (!authorSocialUid) return undefined;
  return {
    authorSocialUid,
    authorName: text('authorName') || authorSocialUid,
    authorPortraitUri: text('authorPortraitUri'),
    selectedAvatarFrame: text('selectedAvatarFrame'),
  };
}

function parseTime(value: unknown): number | null {
  // Texts are parsed as dates, and numbers are taken as milliseconds already. A text that is no
  // date gives NaN, which ends as null.
  const time = typeof value === 'string' ? Date.parse(value) : value;
  return typeof time === 'number' && Number.isFinite(time) ? time : null;
}
