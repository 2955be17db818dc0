/*
 * Gives the section of recommended communities its rows and actions. A Recommendations holder is
 * kept per session, user and language, and is open while the scene has focus. Successful joins
 * lead on to the group.
 */
import { router } from 'expo-router';
import { useEffect, useSyncExternalStore } from 'react';
import { nativeImResourceScope } from '@/im/session/caches/resourceCache';
import { useNativeImSceneFocus } from '@/im/session/sceneFocus';
import {
  useNativeImFields,
  useNativeImSelector,
  useNativeImStateReader,
} from '@/im/session/useNativeIm';
import { useNativeImOperationScope } from '@/im/session/useNativeImOperationScope';
import { useScopedObject } from '@/im/session/useScopedObject';
import { useLanguage } from '@/ui/i18n/t';
import { type CommunityToJoin, Recommendations } from './Recommendations';

export function useRecommendations() {
  const language = useLanguage();
  const scope = useNativeImSelector(({ session, payload }) =>
    nativeImResourceScope(session.generationRef.current, payload?.userId ?? ''),
  );
  const { groups } = useNativeImFields('groups');
  const readState = useNativeImStateReader();
  const isCurrent = useNativeImOperationScope(`community-recommendations:${language}`);
  const isFocused = useNativeImSceneFocus();
  // Identifies both the holder and its cached recommendations, so another account or language gets
  // its own. Encoding the parts as JSON keeps them from running together.
  const key = JSON.stringify([scope, language]);
  const holder = useScopedObject(
    key,
    () => new Recommendations(key, (group) => void readState().recordJoinedGroup(group)),
  );
  // A changed isCurrent closes the holder and opens it again with the new check.
  useEffect(() => (isFocused ? holder.open(isCurrent) : undefined), [holder, isFocused, isCurrent]);
  const { rows, isJoining, error } = useSyncExternalStore(holder.subscribe, holder.getState);
  // A group that the user got into by other means may still be among the cached recommendations,
  // so it is filtered out by id.
  const ownIds = new Set(groups.map(({ id }) => id));
  return {
    rows: rows.filter(({ groupId, joinStatus }) => joinStatus !== 'joined' && !ownIds.has(groupId)),
    isJoining,
    error,
    reload: () => void holder.load(),
    join: async (row: CommunityToJoin) => {
      if (!(await holder.join(row))) return;
      router.push({ pathname: '/im/groups/[groupId]', params: { groupId: row.groupId } });
    },
  };
}
