import type { ImConversationKind } from '@/im/model/conversationKey';
import type { ImRecord } from '@/im/requests/answers';
import type { ImGroupPinState } from '@/im/requests/groups/groupPin';
import type { ImGroupMember } from '@/im/requests/groups/memberRecords';
import { createChatCache } from './chatCache';

/** What a group allows the user, and what it announces. */
export interface GroupChatSnapshot {
  /** Of the membership for which it was built. */
  readonly revision: number;
  readonly denied: boolean;
  readonly canSendMessages: boolean;
  readonly announcement?: string;
  /** ISO 8601. */
  readonly announcementExpiresAt?: string;
  readonly announcementLoaded?: boolean;
}

export interface GroupMemberSnapshot {
  readonly revision: number;
  readonly members: readonly ImGroupMember[];
  /** Whom the service was asked about, and until when its answer counts; who isn't a member has no record. */
  readonly coverage: readonly { readonly userId: string; readonly expiresAt: number }[];
}

export interface GroupChatDetails {
  readonly members: readonly ImGroupMember[];
  readonly announcements: readonly ImRecord[];
  readonly settings: ImRecord;
  readonly preferences: ImRecord;
}

const HALF_MINUTE_MS = 30_000;
const MINUTE_MS = 60_000;
const FIVE_MINUTES_MS = 300_000;
const HALF_HOUR_MS = 1_800_000;

/** The keys of groups are their membership scopes. */
export const groupChatInfoCache = createChatCache<GroupChatSnapshot>(FIVE_MINUTES_MS, HALF_HOUR_MS);
export const groupChatMembersCache = createChatCache<GroupMemberSnapshot>(
  FIVE_MINUTES_MS,
  HALF_HOUR_MS,
);
export const groupPinCache = createChatCache<ImGroupPinState>(MINUTE_MS, HALF_HOUR_MS);

export const groupChatDetailsCache = createChatCache<GroupChatDetails>(
  FIVE_MINUTES_MS,
  HALF_HOUR_MS,
);
export const groupLiveEligibilityCache = createChatCache<ImRecord>(HALF_MINUTE_MS);
/** Whether a conversation is muted, by `conversationMutedCacheKey`. */
export const conversationMutedCache = createChatCache<boolean>(MINUTE_MS, HALF_HOUR_MS);

export function conversationMutedCacheKey(
  generation: number,
  userId: string,
  kind: ImConversationKind,
  targetId: string,
): string {
  return [generation, userId, kind, targetId].join(':');
}

export function invalidateGroupChatAccess(membershipScope: string): void {
  groupChatInfoCache.delete(membershipScope);
  groupChatMembersCache.delete(membershipScope);
  groupPinCache.delete(membershipScope);
}

export function clearChatAccessCache(): void {
  groupChatInfoCache.clear();
  groupChatMembersCache.clear();
  groupPinCache.clear();
}

export function clearChatDetailsCache(): void {
  groupChatDetailsCache.clear();
  groupLiveEligibilityCache.clear();
  conversationMutedCache.clear();
}
