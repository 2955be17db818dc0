/*
 * Lists, creates and fetches communities, and asks what the service offers for them. Lists and
 * single records go through the shared page helpers with readCommunity, which turn an unreadable
 * answer into an error. The capabilities are read by hand and narrowed by the app's own voice
 * switch.
 */
import { isOneOf } from '../../model/fieldChecks';
import { invalidTopicScope } from '../../model/groups/readGroupTopics';
import {
  COMMUNITY_CHANNEL_KINDS,
  type CommunityChannelKind,
} from '../../model/topics/communityDrafts';
import { type Community, readCommunity } from '../../model/topics/communityRecords';
import { toRecord } from '../answers';
import { IM_COMMUNITY_VOICE_ENABLED } from '../featureSwitches';
import { imRequest } from '../imRequest';
import { type CommunityPage, communityPath, requestPage, requestRecord } from './communityPage';

export interface CommunityCapabilities {
  /** Of new channels. */
  readonly channelKinds: readonly CommunityChannelKind[];
  /**
   * True only if the service says exactly true and the app's voice switch is on.
   */
  readonly voiceEvents: boolean;
}

export async function getCommunityCapabilities(
  signal: AbortSignal,
): Promise<CommunityCapabilities> {
  const { channelKinds, voiceEvents } = toRecord(
    await imRequest(communityPath('communities', 'capabilities'), { signal }),
  );
  // A missing list is an error, while a list with nothing usable in it gives an empty one.
  if (!Array.isArray(channelKinds)) throw invalidTopicScope();
  // Kinds this app doesn't know are dropped, so a newer service can offer more without breaking
  // it. With the voice switch off, ["voice"] gives [].
  const isOffered = (kind: unknown): kind is CommunityChannelKind =>
    isOneOf(kind, COMMUNITY_CHANNEL_KINDS) && (kind !== 'voice' || IM_COMMUNITY_VOICE_ENABLED);
  return {
    channelKinds: channelKinds.filter(isOffered),
    voiceEvents: voiceEvents === true && IM_COMMUNITY_VOICE_ENABLED,
  };
}

export function listCommunities(
  signal: AbortSignal,
  cursor?: string,
): Promise<CommunityPage<Community>> {
  return requestPage(communityPath('communities'), 'items', readCommunity, signal, { cursor });
}

/** Makes a group a community. */
export function createCommunity(groupId: string, signal: AbortSignal): Promise<Community> {
  const options = { method: 'POST', json: { groupId }, signal };
  // Uses the same path as the list; the method tells them apart.
  return requestRecord(communityPath('communities'), readCommunity, options);
}

export async function getCommunity(communityId: string, signal: AbortSignal): Promise<Community> {
  const path = communityPath('communities', communityId);
  const community = await requestRecord(path, readCommunity, { signal });
  // A readable record of another community is refused too, so callers can rely on the id they
  // asked with.
  if (community.communityId !== communityId) throw invalidTopicScope();
  return community;
}
