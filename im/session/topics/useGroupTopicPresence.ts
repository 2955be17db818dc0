import { useEffect, useMemo, useSyncExternalStore } from 'react';
import { useNativeImSceneFocus } from '../sceneFocus';
import { createTopicPresence, type GroupTopicPresence } from './topicPresence';
import type { GroupTopicAccess } from './useGroupTopicAccess';

/** Null until the service has told, and while the user doesn't look at the topic (`enabled`). */
export function useGroupTopicPresence(
  topicId: string,
  enabled: boolean,
  access: GroupTopicAccess,
): GroupTopicPresence | null {
  const isFocused = useNativeImSceneFocus();
  const presence = useMemo(() => createTopicPresence(access, topicId), [access, topicId]);
  const isWatched = enabled && isFocused;
  useEffect(() => (isWatched ? presence.watch() : undefined), [presence, isWatched]);
  return useSyncExternalStore(presence.subscribe, presence.getCounts);
}
