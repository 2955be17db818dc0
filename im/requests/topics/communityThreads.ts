/*
 * Lists, reads, starts and changes the threads of a community channel. Listing and starting go by
 * channel id, the rest by thread id alone. Everything passes through the shared page helpers with
 * readCommunityThread, so an unreadable single thread rejects the call, while in a list it is left
 * out.
 */
import type { ThreadDraft } from '../../model/topics/communityDrafts';
import {
  type CommunityRevision,
  type CommunityThread,
  readCommunityThread,
} from '../../model/topics/communityRecords';
import { type CommunityPage, communityPath, requestPage, requestRecord } from './communityPage';

export type CommunityThreadFilter = 'active' | 'resolved' | 'archived';

/** The same id again means the same thread. */
export interface NewCommunityThread extends ThreadDraft {
  /**
   * Part of the body; a retry after an unclear failure must send it again unchanged.
   */
  readonly requestId: string;
}

/**
 * The fields are optional, so a change can be as small as { expectedRevision, locked: true };
 * fields left out aren't sent.
 */
export interface CommunityThreadChange
  extends Partial<Pick<CommunityThread, 'resolved' | 'locked' | 'archived' | 'title' | 'tags'>> {
  readonly expectedRevision: CommunityRevision;
}

export function listCommunityThreads(
  channelId: string,
  signal: AbortSignal,
  cursor?: string,
  filter: CommunityThreadFilter = 'active',
): Promise<CommunityPage<CommunityThread>> {
  const path = communityPath('community-channels', channelId, 'threads');
  // The filter goes out as a query parameter of that name, filter=active by default. Resolved and
  // archived threads have to be asked for, each with a list of its own.
  return requestPage(path, 'threads', readCommunityThread, signal, { cursor, filter });
}

export function getCommunityThread(
  threadId: string,
  signal: AbortSignal,
): Promise<CommunityThread> {
  return requestRecord(communityPath('community-threads', threadId), readCommunityThread, {
    signal,
  });
}

export function createCommunityThread(
  channelId: string,
  thread: NewCommunityThread,
  signal: AbortSignal,
): Promise<CommunityThread> {
  const path = communityPath('community-channels', channelId, 'threads');
  return requestRecord(path, readCommunityThread, { method: 'POST', json: thread, signal });
}

export function updateCommunityThread(
  threadId: string,
  change: CommunityThreadChange,
  signal: AbortSignal,
): Promise<CommunityThread> {
  const options = { method: 'PATCH', json: change, signal };
  return requestRecord(communityPath('community-threads', threadId), readCommunityThread, options);
}
