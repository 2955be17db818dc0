/*
 * Manages the channels of a community and the user's subscription to a channel or group topic.
 * Channels go through the shared page helpers. Subscriptions call imRequest directly, have two
 * possible paths, and are checked with the same guard on the way out and on the way back. A bad
 * change and a bad answer give different errors.
 */
import { invalidTopicScope } from '../../model/groups/readGroupTopics';
import type { ChannelDraft } from '../../model/topics/communityDrafts';
import {
  type CommunityChannel,
  type CommunityRevision,
  type CommunitySubscription,
  isCommunitySubscription,
  readCommunityChannel,
} from '../../model/topics/communityRecords';
import { imRequest } from '../imRequest';
import { type CommunityPage, communityPath, requestPage, requestRecord } from './communityPage';

/** The same id again means the same channel. */
export interface NewCommunityChannel extends ChannelDraft {
  /**
   * Sent within the body; keep it when retrying, and take a new one for another channel.
   */
  readonly requestId: string;
}

/** Only what changes, and what the user may edit. */
export interface CommunityChannelChange extends Partial<Omit<ChannelDraft, 'kind'>> {
  /**
   * Required even though the other fields are optional, and sent in the same body as they are.
   */
  readonly revision: CommunityRevision;
}

export function listCommunityChannels(
  communityId: string,
  signal: AbortSignal,
  cursor?: string,
): Promise<CommunityPage<CommunityChannel>> {
  const path = communityPath('communities', communityId, 'channels');
  return requestPage(path, 'items', readCommunityChannel, signal, { cursor });
}

export async function getCommunityChannel(
  channelId: string,
  signal: AbortSignal,
): Promise<CommunityChannel> {
  const path = communityPath('community-channels', channelId);
  const channel = await requestRecord(path, readCommunityChannel, { signal });
  // Catches a readable answer about another channel, which the reader alone would let through.
  if (channel.channelId !== channelId) throw invalidTopicScope();
  return channel;
}

export function createCommunityChannel(
  communityId: string,
  channel: NewCommunityChannel,
  signal: AbortSignal,
): Promise<CommunityChannel> {
  const path = communityPath('communities', communityId, 'channels');
  return requestRecord(path, readCommunityChannel, { method: 'POST', json: channel, signal });
}

export function updateCommunityChannel(
  channelId: string,
  change: CommunityChannelChange,
  signal: AbortSignal,
): Promise<CommunityChannel> {
  const path = communityPath('community-channels', channelId);
  return requestRecord(path, readCommunityChannel, { method: 'PATCH', json: change, signal });
}

/** With a group, the channel is one of its topics. */
export async function updateCommunitySubscription(
  channelId: string,
  change: Partial<CommunitySubscription>,
  signal: AbortSignal,
  groupId?: string,
): Promise<CommunitySubscription> {
  // The guard wants a whole subscription, so defaults fill in what the change leaves out. The
  // change is spread last and wins: { notifications: 'some' } becomes { following: false,
  // notifications: 'some' } and is refused.
  if (!isCommunitySubscription({ following: false, notifications: 'all', ...change })) {
    // Thrown before the request, and as a rejection, since the function is async.
    throw new Error('IM_GROUP_TOPIC_ACCESS_INVALID');
  }
  // An empty group id counts as no group and leads to the channel's own path.
  const path = groupId
    ? topicSubscription(groupId, channelId)
    : communityPath('community-channels', channelId, 'subscription');
  // Sends the change as given, without the defaults used for the check; with them, changing only
  // the notifications would also send following: false.
  return requireSubscription(await imRequest(path, { method: 'PUT', json: change, signal }));
}

export async function getCommunitySubscription(
  topicId: string,
  groupId: string,
  signal: AbortSignal,
): Promise<CommunitySubscription> {
  // The topic comes first in this function's parameters but second in the path helper's. Both are
  // strings, so the compiler wouldn't notice a swap.
  return requireSubscription(await imRequest(topicSubscription(groupId, topicId), { signal }));
}

function topicSubscription(groupId: string, topicId: string): string {
  return communityPath('groups', groupId, 'topics', topicId, 'subscription');
}

/**
 * Gives back the answer itself once the guard accepts it, so fields the guard doesn't look at stay
 * on the object.
 */
function requireSubscription(answer: unknown): CommunitySubscription {
  if (!isCommunitySubscription(answer)) throw invalidTopicScope();
  return answer;
}
