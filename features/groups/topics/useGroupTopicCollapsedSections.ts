import { useCallback, useSyncExternalStore } from 'react';
import {
  collapsedSectionsKey,
  readCollapsedSections,
  subscribeCollapsedSections,
  toggleSection,
} from './collapsedSections';

const NONE: ReadonlySet<string> = new Set();
const nothing = () => undefined;

/** The sections that the user has collapsed in a group, in all of its lists. Without a user there are none. */
export function useGroupTopicCollapsedSections(userId: string | undefined, groupId: string) {
  const key = userId ? collapsedSectionsKey(userId, groupId) : '';
  const subscribe = useCallback(
    (listener: () => void) => (key ? subscribeCollapsedSections(key, listener) : nothing),
    [key],
  );
  const collapsed = useSyncExternalStore(subscribe, () =>
    key ? readCollapsedSections(key) : NONE,
  );
  return {
    collapsed,
    toggle: (sectionId: string) => {
      if (key) toggleSection(key, sectionId);
    },
  };
}
