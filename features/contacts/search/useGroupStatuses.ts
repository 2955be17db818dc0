/*
 * Ties a holder of group join statuses to a search page: the holder opens while the scene has
 * focus, follows the listed groups and publishes statuses that re-render the page. Failures go to
 * the `SearchActions` passed in, so they share one notice with the page's other actions.
 */
import '@/ui/i18n/messages/groupJoining';
import { useEffect, useSyncExternalStore } from 'react';
import type { MessageSearchGroup } from '@/im/model/contacts/searchRecords';
import { createGroupStatuses } from '@/im/session/contacts/groupStatuses';
import { useNativeImSceneFocus } from '@/im/session/sceneFocus';
import { useNativeImStateReader } from '@/im/session/useNativeIm';
import { useScopedObject } from '@/im/session/useScopedObject';
import type { SearchActions } from './SearchActions';

/** How the user would get into the groups that are listed, kept current while they are looked at. */
export function useGroupStatuses(
  groups: readonly MessageSearchGroup[],
  isCurrent: () => boolean,
  actions: SearchActions,
) {
  const readState = useNativeImStateReader();
  const holder = useScopedObject(isCurrent, () =>
    createGroupStatuses({
      isCurrent,
      // The state is read when a join is reported, not when the holder is made, so the callback
      // doesn't hold on to an old one.
      onJoined: () => void readState().recordJoinedGroup(),
      onFailure: (error) => actions.tellFailure(error, 'social.groupJoinFailed'),
    }),
  );
  const { statuses } = useSyncExternalStore(holder.subscribe, holder.getState);
  const isFocused = useNativeImSceneFocus();
  // What `open` returns becomes the effect's cleanup, which React runs when focus is lost, the
  // holder changes or the page unmounts.
  useEffect(() => (isFocused ? holder.open() : undefined), [holder, isFocused]);
  // Must stay below the effect that opens the holder: React runs effects in the order they are
  // declared. A new `groups` array is followed again even if its content is the same.
  useEffect(() => {
    if (isFocused) holder.follow(groups);
  }, [holder, isFocused, groups]);
  // Both are handed out detached and get called without the holder as `this`.
  return { statuses, setStatus: holder.setStatus, pause: holder.pause };
}
