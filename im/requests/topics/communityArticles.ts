/*
 * Lists, reads, writes and revises the articles of community channels. Lists and new articles are
 * addressed by channel, while a single article and its revisions go by the article's own id.
 * Answers pass through the shared page helpers with a reader for the record, so an unreadable
 * single record rejects the call.
 */
import type { ArticleDraft } from '../../model/topics/communityDrafts';
import {
  type CommunityArticle,
  type CommunityArticleRevision,
  type CommunityRevision,
  readCommunityArticle,
  readCommunityArticleRevision,
} from '../../model/topics/communityRecords';
import { type CommunityPage, communityPath, requestPage, requestRecord } from './communityPage';

export type CommunityArticleScope = 'published' | 'mine' | 'all';

/** The same id again means the same article. */
export interface NewCommunityArticle extends ArticleDraft {
  /**
   * Goes out in the body with the draft. A call can fail after the service has acted, for instance
   * on an unreadable answer, so a retry must reuse the id.
   */
  readonly requestId: string;
}

/**
 * Extends the whole draft and not a part of it: even a change of status alone has to carry the
 * fields the draft requires.
 */
export interface CommunityArticleChange extends ArticleDraft {
  readonly expectedRevision: CommunityRevision;
  readonly status?: 'published' | 'withdrawn';
}

export function listCommunityArticles(
  channelId: string,
  signal: AbortSignal,
  cursor?: string,
  scope: CommunityArticleScope = 'published',
): Promise<CommunityPage<CommunityArticle>> {
  const path = communityPath('community-channels', channelId, 'articles');
  // The scope becomes a query parameter beside the cursor. Without one, only "published" is asked
  // for, so "mine" and "all" must be named, on later pages too.
  return requestPage(path, 'articles', readCommunityArticle, signal, { cursor, scope });
}

export function getCommunityArticle(
  articleId: string,
  signal: AbortSignal,
): Promise<CommunityArticle> {
  const path = communityPath('community-articles', articleId);
  return requestRecord(path, readCommunityArticle, { signal });
}

export function createCommunityArticle(
  channelId: string,
  article: NewCommunityArticle,
  signal: AbortSignal,
): Promise<CommunityArticle> {
  const path = communityPath('community-channels', channelId, 'articles');
  return requestRecord(path, readCommunityArticle, { method: 'POST', json: article, signal });
}

export function updateCommunityArticle(
  articleId: string,
  change: CommunityArticleChange,
  signal: AbortSignal,
): Promise<CommunityArticle> {
  const path = communityPath('community-articles', articleId);
  return requestRecord(path, readCommunityArticle, { method: 'PATCH', json: change, signal });
}

export function listCommunityArticleRevisions(
  articleId: string,
  signal: AbortSignal,
  cursor?: string,
): Promise<CommunityPage<CommunityArticleRevision>> {
  const path = communityPath('community-articles', articleId, 'revisions');
  // Entries that can't be read are left out, so a page may be short or empty while more follow. Go
  // by nextCursor, not by the number of items.
  return requestPage(path, 'revisions', readCommunityArticleRevision, signal, { cursor });
}
