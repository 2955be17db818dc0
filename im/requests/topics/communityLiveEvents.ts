/*
 * Lists, creates, changes and follows the live events of a channel. All paths come from
 * eventsPath, which puts events under their channel, so an event id alone is not enough. Only the
 * list reads its answer; the writes resolve to nothing, and a caller who wants the new state must
 * list again.
 */
import type { EventDraft } from '../../model/topics/communityDrafts';
import {
  type CommunityLiveEvent,
  readCommunityLiveEvent,
} from '../../model/topics/communityLiveEvents';
import { imRequest } from '../imRequest';
import { type CommunityPage, communityPath, readPage } from './communityPage';

/** The same id again means the same event. */
export interface NewCommunityLiveEvent extends EventDraft {
  readonly requestId: string;
}

export async function listCommunityLiveEvents(
  channelId: string,
  signal: AbortSignal,
  cursor?: string,
): Promise<CommunityPage<CommunityLiveEvent>> {
  // Without a cursor, or with an empty one, no query is sent at all. Unlike requestPage this sends
  // no limit, so the service sets the page size.
  const options = { signal, ...(cursor && { searchParams: { cursor } }) };
  return readPage(await imRequest(eventsPath(channelId), options), 'items', readCommunityLiveEvent);
}

export async function createCommunityLiveEvent(
  channelId: string,
  event: NewCommunityLiveEvent,
  signal: AbortSignal,
): Promise<void> {
  await imRequest(eventsPath(channelId), { method: 'POST', json: event, signal });
}

export async function updateCommunityLiveEvent(
  channelId: string,
  eventId: string,
  event: EventDraft,
  signal: AbortSignal,
): Promise<void> {
  // PUT takes the whole draft, not just the changed fields.
  await imRequest(eventsPath(channelId, eventId), { method: 'PUT', json: event, signal });
}

export async function followCommunityLiveEvent(
  channelId: string,
  eventId: string,
  interested: boolean,
  signal: AbortSignal,
): Promise<void> {
  // One request both follows and unfollows; the flag in the body decides.
  const options = { method: 'PUT', json: { interested }, signal };
  await imRequest(eventsPath(channelId, eventId, 'interest'), options);
}

function eventsPath(channelId: string, ...parts: readonly string[]): string {
  // Parts are encoded one by one: "e/1" and "interest" end the path as events/e%2F1/interest. With
  // no parts this is the path of the list.
  return communityPath('community-channels', channelId, 'events', ...parts);
}
