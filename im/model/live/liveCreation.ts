/*
 * Holds the rules for making a live room, from the form to the answer. Titles, groups and the
 * category are checked as the user chooses them, and then the whole choice is weighed against what
 * the service allows. Once a room comes back, it is compared with the choice that was sent. The
 * functions are pure and share no state beyond the limits declared here.
 */
import type { ImLiveMetadataConfig } from './liveCategories';
import { liveDirectoryHostGroups } from './liveDirectory';
import type { ImLiveDirectoryRoom } from './liveDirectoryRoom';
import type { LiveCapabilities, LiveEligibility } from './liveEligibility';

type Record = Readonly<globalThis.Record<string, unknown>>;

export type LiveRoomType = 'official' | 'personal' | 'group';
export type LiveVisibility = 'public' | 'group' | 'friends';
export type LiveBroadcastMode = 'audio' | 'video';

export interface LiveCreateChoice {
  readonly roomType: LiveRoomType;
  readonly visibility: LiveVisibility;
  readonly sourceGroupIds: readonly string[];
}

interface LiveCreateFacts extends LiveCreateChoice {
  /** Those for which the user may go on air. */
  readonly groups: readonly (Record & { readonly id: string })[];
  readonly eligibility: LiveEligibility | null;
  /** By group id. */
  readonly groupEligibility: ReadonlyMap<string, LiveEligibility>;
  readonly capabilities: LiveCapabilities | undefined;
}

export const MAX_LIVE_SOURCE_GROUPS = 20;
const MIN_TITLE = 2;
export const MAX_LIVE_TITLE = 40;

export function isValidNativeLiveTitle(text: string): boolean {
  const title = text.trim();
  // Code points are counted, not UTF-16 units, as in the cutting below, so a text cut to 40 is not
  // too long here.
  const { length } = Array.from(title);
  return length >= MIN_TITLE && length <= MAX_LIVE_TITLE && !/[\r\n\t]/.test(title);
}

export function cutLiveTitle(text: string): string {
  // Slicing the string itself could split a surrogate pair and leave half an emoji at the end.
  return Array.from(text).slice(0, MAX_LIVE_TITLE).join('');
}

export function toggleLiveCreateGroup(
  selected: readonly string[],
  groupId: string,
  multiple: boolean,
): readonly string[] {
  // With a single choice the new group replaces the old one, and choosing the same group again
  // keeps it selected.
  if (!multiple) return [groupId];
  return selected.includes(groupId)
    ? selected.filter((id) => id !== groupId)
    : [...selected, groupId];
}

export function liveCreateCategoryReady(
  { loaded, enabled, categories }: ImLiveMetadataConfig & { readonly loaded: boolean },
  value: string,
): boolean {
  // While categories are disabled the value is ignored, but the configuration must have loaded
  // even then.
  return loaded && (!enabled || categories.some(({ id }) => id === value));
}

export function isLiveHostOf(groupId: string, eligibility: LiveEligibility | undefined): boolean {
  const group = eligibility?.group;
  // The id is compared too, so an answer about another group can't pass for this one. With no
  // answer the comparison fails.
  return group?.groupId === groupId && group.role === 'owner' && group.canHost;
}

export function liveCreateEligible(facts: LiveCreateFacts): boolean {
  const { roomType, visibility, sourceGroupIds, capabilities } = facts;
  // Official rooms depend on visibility alone here; neither groups nor eligibility are consulted.
  if (roomType === 'official') return visibility === 'public';
  if (roomType === 'personal') {
    if (visibility === 'friends') return capabilities?.personalFriendsVisibility === true;
    return visibility === 'public' && facts.eligibility?.personalEligible === true;
  }
  const { length } = sourceGroupIds;
  // Without the capability, or before it is known, two groups are already too many; with it, 20
  // still pass and 21 don't.
  const most = capabilities?.multipleSourceGroups ? MAX_LIVE_SOURCE_GROUPS : 1;
  if (visibility === 'friends' || length < 1 || length > most) return false;
  const hostable = new Set(liveDirectoryHostGroups(facts.groups).map(({ id }) => id));
  // Both sources must agree for every group: the user's own list of groups, and the service's
  // answer for that id.
  return sourceGroupIds.every(
    (id) => hostable.has(id) && isLiveHostOf(id, facts.groupEligibility.get(id)),
  );
}

/** Whether a room is the one that was asked for. */
export function liveCreateResponseMatches(
  request: LiveCreateChoice & {
    readonly broadcastMode?: LiveBroadcastMode;
    readonly categoryId?: string;
  },
  room: ImLiveDirectoryRoom,
): boolean {
  const { broadcastMode, categoryId, sourceGroupIds } = request;
  // Mode and category are compared only if the request names them.
  const isSame =
    room.type === request.roomType &&
    (broadcastMode === undefined || room.broadcastMode === broadcastMode) &&
    (categoryId === undefined || room.categoryId === categoryId) &&
    room.visibility === request.visibility;
  if (!isSame || request.roomType !== 'group') return isSame;
  const groupIds = new Set(room.sourceGroupIds);
  // The room's ids are made unique but the request's are not, so the request must name each group
  // once: g1 twice would give 1 against 2. Equal sizes also rule out additional groups in the
  // room.
  return groupIds.size === sourceGroupIds.length && sourceGroupIds.every((id) => groupIds.has(id));
}
