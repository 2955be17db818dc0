/*
 * Connects the page for entering a group to its GroupEntry. The holder is open while the scene has
 * focus, and its state is rendered through useSyncExternalStore. While the user's application is
 * pending, the status is polled.
 */
import { router } from 'expo-router';
import { useEffect, useSyncExternalStore } from 'react';
import { useNativeImSceneFocus } from '@/im/session/sceneFocus';
import { useNativeImStateReader } from '@/im/session/useNativeIm';
import { useNativeImOperationScope } from '@/im/session/useNativeImOperationScope';
import { useScopedObject } from '@/im/session/useScopedObject';
import { appState } from '@/platform/app-state/appState';
import { GroupEntry } from './GroupEntry';

const POLL_MS = 15_000;

export function useGroupEntry(groupId: string) {
  const readState = useNativeImStateReader();
  const isCurrent = useNativeImOperationScope(`group-join:${groupId}`);
  const isFocused = useNativeImSceneFocus();
  const holder = useScopedObject(isCurrent, () => new GroupEntry(groupId, readState(), isCurrent));
  // What open returns closes the holder, and React calls it when the focus goes or the holder
  // changes.
  useEffect(() => (isFocused ? holder.open() : undefined), [holder, isFocused]);
  const state = useSyncExternalStore(holder.subscribe, holder.getState);
  const isWaiting = isFocused && state.preview?.joinStatus === 'pending';
  useEffect(() => {
    if (!isWaiting) return;
    const timer = setInterval(() => {
      // The timer goes on in the background, but its ticks load nothing there.
      if (appState.current() === 'active') void holder.load();
    }, POLL_MS);
    return () => clearInterval(timer);
  }, [holder, isWaiting]);
  return {
    ...state,
    load: () => void holder.load(),
    enter: async () => {
      if (!(await holder.enter())) return;
      // Replaces the join page, so going back from the chat doesn't lead to it again.
      router.replace({ pathname: '/im/groups/[groupId]', params: { groupId } });
    },
  };
}
