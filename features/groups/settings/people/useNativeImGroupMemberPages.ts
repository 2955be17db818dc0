/*
 * Gives a component the paged members of a group, or the matches of a search. The trimmed query
 * and the on/off state go into the scope, the scope decides which MemberPages object is in use,
 * and that object's state reaches the component through the subscription.
 */
import { useEffect, useSyncExternalStore } from 'react';
import { isValidGroupMemberSearchQuery } from '@/im/model/groups/groupMembers';
import { useNativeImOperationScope } from '@/im/session/useNativeImOperationScope';
import { useScopedObject } from '@/im/session/useScopedObject';
import { MemberPages, type MemberPagesState, NO_MEMBER_PAGES } from './MemberPages';

export interface NativeImGroupMemberPages extends MemberPagesState {
  loadMore: () => void;
  /** Begins anew. */
  refresh: () => void;
  /** After something was done about a member. */
  readAgain: (userId: string) => Promise<void>;
}

/** Lists the members, or searches them on the service, while it is enabled. */
export function useNativeImGroupMemberPages(
  groupId: string,
  enabled: boolean,
  query: string,
  presenceScope: string,
): NativeImGroupMemberPages {
  const sought = query.trim();
  const isOn = enabled && isValidGroupMemberSearchQuery(sought);
  // The key holds the trimmed query, so "an" and " an " share a scope while "anna" gets another.
  const isCurrent = useNativeImOperationScope(`group-member-pages:${groupId}:${isOn}:${sought}`);
  const pages = useScopedObject(
    isCurrent,
    () => new MemberPages({ groupId, query: sought, presenceScope, isCurrent }),
  );
  const state = useSyncExternalStore(pages.subscribe, pages.getState);
  useEffect(() => (isOn ? pages.start() : undefined), [pages, isOn]);
  // While off, the empty state stands in for whatever the object still holds.
  return {
    ...(isOn ? state : NO_MEMBER_PAGES),
    loadMore: () => void pages.load(),
    refresh: () => void pages.load(true),
    readAgain: (userId) => pages.readAgain(userId),
  };
}
