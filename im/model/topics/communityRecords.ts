/*
 * Turns untyped data about communities, channels, threads and articles into typed records. Each
 * reader first checks what a record can't do without, such as its id or revision, and gives
 * undefined when that fails. The remaining fields are then filled with cautious defaults, so a
 * damaged title doesn't cost the whole record. The small checks at the end are shared by the
 * readers, which throw nothing themselves and keep no state.
 */
import { isRecord } from '@/api/isRecord';
import { isOneOf } from '../fieldChecks';

import { type ChannelPermissions, isChannelPermissions } from '../groups/channelPermissions';
import { hasShape, isFlag, isOptional, isText, type RecordShape } from '../recordShape';
import {
  COMMUNITY_AUDIENCES,
  COMMUNITY_CHANNEL_KINDS,
  type CommunityAudience,
  type CommunityChannelKind,
} from './communityDrafts';

/** Of the service: a change names the one that it is based on. */
export type CommunityRevision = string | number;

export interface Community {
  readonly communityId: string;
  /** The messaging group behind it. */
  readonly groupId: string;
  readonly title: string;
  readonly description: string;
  /** The user may create channels. */
  readonly canManage: boolean;
}

/**
 * Both the type of `notifications` and its check at run time come from this list, so a new choice
 * is added here alone.
 */
export const COMMUNITY_NOTIFICATIONS = ['all', 'mentions', 'none'] as const;

/** How the user follows a channel, or a topic of a group. */
export interface CommunitySubscription {
  readonly following: boolean;
  /** Only topics can be pinned. */
  readonly pinned?: boolean;
  readonly notifications: (typeof COMMUNITY_NOTIFICATIONS)[number];
}

export interface CommunityChannel {
  readonly channelId: string;
  readonly communityId: string;
  readonly title: string;
  readonly description: string;
  readonly kind: CommunityChannelKind;
  /** "active" for one that is in use. */
  readonly status: string;
  readonly visibility: CommunityAudience;
  readonly posting: CommunityAudience;
  /**
   * Kept as it came, text or number: turning "7" into 7 would change what a later request sends
   * back.
   */
  readonly revision: CommunityRevision;
  readonly canManage: boolean;
  readonly canPost: boolean;
  readonly permissions?: ChannelPermissions;
  /** The group's own conversation. */
  readonly legacyDefault: boolean;
  /**
   * Always set by the reader, even when the data holds none, so users of a channel needn't check
   * for it.
   */
  readonly subscription: CommunitySubscription;
}

export interface CommunityThread {
  readonly threadId: string;
  readonly channelId: string;
  readonly communityId: string;
  readonly title: string;
  readonly tags: readonly string[];
  readonly resolved: boolean;
  readonly locked: boolean;
  readonly archived: boolean;
  readonly canEdit: boolean;
  readonly canReply: boolean;
  readonly revision: CommunityRevision;
}

export interface CommunityArticle {
  readonly articleId: string;
  readonly channelId: string;
  readonly title: string;
  readonly body: string;
  /** "published", "withdrawn", or any other for a draft. */
  readonly status: string;
  readonly canEdit: boolean;
  /** Where it is discussed. */
  readonly threadId?: string;
  readonly revision: CommunityRevision;
}

/**
 * The part of an article that `readCommunityArticle` shares with a reading of one revision alone;
 * it carries no article id.
 */
export type CommunityArticleRevision = Pick<
  CommunityArticle,
  'revision' | 'title' | 'status' | 'body'
>;

/**
 * `pinned` may be absent, but the other two must be there and valid, or the whole subscription
 * counts as unreadable.
 */
const SUBSCRIPTION: RecordShape<CommunitySubscription> = {
  following: isFlag,
  pinned: isOptional(isFlag),
  notifications: (choice) => isOneOf(choice, COMMUNITY_NOTIFICATIONS),
};

export function isCommunitySubscription(value: unknown): value is CommunitySubscription {
  return hasShape(value, SUBSCRIPTION);
}

/** Each reader gives undefined for what can't be told from others; fields that lack read as empty. */
export function readCommunity(value: unknown): Community | undefined {
  // Both ids must be text that isn't empty; a community without its group is dropped.
  if (!isRecord(value) || !isId(value.communityId) || !isId(value.groupId)) return undefined;
  const { communityId, groupId } = value;
  return {
    communityId,
    groupId,
    title: toText(value.title),
    description: toText(value.description),
    canManage: value.canManage === true,
  };
}

export function readCommunityChannel(value: unknown): CommunityChannel | undefined {
  // The revision is required as well as the id, since a later change has to name it.
  if (!isRecord(value) || !isId(value.channelId) || !isRevision(value.revision)) return undefined;
  const { channelId, revision, kind, permissions, visibility, posting, subscription } = value;
  // An unknown kind drops the channel instead of being replaced by a default: showing it as
  // another kind would mislead.
  if (!isOneOf(kind, COMMUNITY_CHANNEL_KINDS)) return undefined;
  // Absent permissions are fine and stay undefined, but malformed ones drop the channel. This
  // differs from `visibility`, `posting` and `subscription`, which fall back to a default.
  if (permissions !== undefined && !isChannelPermissions(permissions)) return undefined;
  return {
    channelId,
    communityId: toText(value.communityId),
    title: toText(value.title),
    description: toText(value.description),
    kind,
    status: toText(value.status),
    visibility: toAudience(visibility),
    posting: toAudience(posting),
    revision,
    canManage: value.canManage === true,
    canPost: value.canPost === true,
    permissions,
    legacyDefault: value.legacyDefault === true,
    subscription: isCommunitySubscription(subscription)
      ? subscription
      : { following: false, notifications: 'all' },
  };
}

/**
 * Only the thread's own id and revision are required: a missing `channelId` or `communityId` reads
 * as empty text, so callers can't count on them. Flags hold only for a real `true`; 1 or "true"
 * reads as false, which grants no right to edit or reply. Tags that aren't text are left out one
 * by one.
 */
export function readCommunityThread(value: unknown): CommunityThread | undefined {
  if (!isRecord(value) || !isId(value.threadId) || !isRevision(value.revision)) return undefined;
  const { threadId, revision, tags } = value;
  return {
    threadId,
    channelId: toText(value.channelId),
    communityId: toText(value.communityId),
    title: toText(value.title),
    tags: Array.isArray(tags) ? tags.filter(isText) : [],
    resolved: value.resolved === true,
    locked: value.locked === true,
    archived: value.archived === true,
    canEdit: value.canEdit === true,
    canReply: value.canReply === true,
    revision,
  };
}

export function readCommunityArticle(value: unknown): CommunityArticle | undefined {
  // Reads the shared fields first, which also settles that the revision is valid; the second
  // `isRecord` below narrows the type of `value` for the compiler.
  const text = readCommunityArticleRevision(value);
  if (!text || !isRecord(value) || !isId(value.articleId)) return undefined;
  const { articleId, threadId } = value;
  return {
    ...text,
    articleId,
    channelId: toText(value.channelId),
    canEdit: value.canEdit === true,
    threadId: isId(threadId) ? threadId : undefined,
  };
}

/**
 * Needs nothing but a valid revision: { revision: 3 } gives empty title, status and body.
 */
export function readCommunityArticleRevision(value: unknown): CommunityArticleRevision | undefined {
  if (!isRecord(value) || !isRevision(value.revision)) return undefined;
  const { revision, title, status, body } = value;
  return { revision, title: toText(title), status: toText(status), body: toText(body) };
}

function isId(value: unknown): value is string {
  return isText(value) && value !== '';
}

/**
 * Numbers must be finite, so NaN and Infinity fail; zero and negative ones pass.
 */
function isRevision(value: unknown): value is CommunityRevision {
  return isText(value) || Number.isFinite(value);
}

/**
 * Doesn't convert: the number 5 gives empty text, not "5".
 */
function toText(value: unknown): string {
  return isText(value) ? value : '';
}

/** The narrower one, where the service tells none that is known. */
function toAudience(value: unknown): CommunityAudience {
  return isOneOf(value, COMMUNITY_AUDIENCES) ? value : 'moderators';
}
