/*
 * Defines the drafts for channels, articles, threads and events, and guards that recognise them in
 * unknown values. Each guard compares the value with a table that holds one check per field. The
 * size of an article is a separate question that none of the guards asks.
 */
import { utf8ToBytes } from '@noble/hashes/utils.js';
import { isOneOf } from '../fieldChecks';
import { hasShape, isListOf, isText, type RecordShape } from '../recordShape';

/**
 * Both the type and the check at run time come from this list, so a kind added here is known to
 * both.
 */
export const COMMUNITY_CHANNEL_KINDS = [
  'text',
  'announcement',
  'forum',
  'articles',
  'media',
  'voice',
] as const;
export type CommunityChannelKind = (typeof COMMUNITY_CHANNEL_KINDS)[number];

/** Who reads a channel, or posts in it. */
export const COMMUNITY_AUDIENCES = ['members', 'moderators'] as const;
export type CommunityAudience = (typeof COMMUNITY_AUDIENCES)[number];

export interface ChannelDraft {
  readonly title: string;
  readonly description: string;
  readonly kind: CommunityChannelKind;
  readonly visibility: CommunityAudience;
  readonly posting: CommunityAudience;
}

export interface ArticleDraft {
  readonly title: string;
  readonly body: string;
}

export interface ThreadDraft extends ArticleDraft {
  readonly tags: readonly string[];
}

export interface EventDraft {
  readonly name: string;
  /** An ISO time; null begins at once. */
  readonly scheduledAt: string | null;
}

/**
 * Counted in UTF-16 units, as `length` does, so an emoji may take two.
 */
const MAX_ARTICLE_LENGTH = 32_768;
const MAX_ARTICLE_BYTES = 65_536;

const isAudience = (value: unknown) => isOneOf(value, COMMUNITY_AUDIENCES);

/**
 * Typed by the draft, so the table and the interface have to change together.
 */
const CHANNEL: RecordShape<ChannelDraft> = {
  title: isText,
  description: isText,
  kind: (kind) => isOneOf(kind, COMMUNITY_CHANNEL_KINDS),
  visibility: isAudience,
  posting: isAudience,
};
const ARTICLE: RecordShape<ArticleDraft> = { title: isText, body: isText };
const THREAD: RecordShape<ThreadDraft> = { ...ARTICLE, tags: isListOf(isText) };
const EVENT: RecordShape<EventDraft> = {
  name: isText,
  // Null is a value of its own here; a draft without the field is turned down.
  scheduledAt: (time) => time === null || isText(time),
};

export function isChannelDraft(value: unknown): value is ChannelDraft {
  return hasShape(value, CHANNEL);
}

export function isArticleDraft(value: unknown): value is ArticleDraft {
  return hasShape(value, ARTICLE);
}

export function isThreadDraft(value: unknown): value is ThreadDraft {
  return hasShape(value, THREAD);
}

export function isEventDraft(value: unknown): value is EventDraft {
  return hasShape(value, EVENT);
}

/**
 * Both limits are needed: 32,768 units of three bytes each would make 98,304 bytes. The length is
 * compared first, so a body that is too long is never encoded.
 */
export function isCommunityArticleBodyWithinLimit(body: string): boolean {
  return body.length <= MAX_ARTICLE_LENGTH && utf8ToBytes(body).length <= MAX_ARTICLE_BYTES;
}
