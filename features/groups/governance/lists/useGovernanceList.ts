import { useEffect, useSyncExternalStore } from 'react';
import { refreshImCapabilities } from '@/im/requests/capabilities';
import { useNativeImSceneFocus } from '@/im/session/sceneFocus';
import { useImCapabilities } from '@/im/session/useImCapabilities';
import { useNativeImOperationScope } from '@/im/session/useNativeImOperationScope';
import { useScopedObject } from '@/im/session/useScopedObject';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import type { CursorList } from './CursorList';

/** A list of the governance service, read anew each time that its screen comes to the front. */
export function useGovernanceList<Item, Cursor extends string | number>(
  name: string,
  create: (isCurrent: () => boolean) => CursorList<Item, Cursor>,
) {
  const { governanceVersion } = useImCapabilities();
  const isFocused = useNativeImSceneFocus();
  const isCurrent = useNativeImOperationScope(`${name}:${governanceVersion}`);
  const list = useScopedObject(isCurrent, () => create(isCurrent));
  const state = useSyncExternalStore(list.subscribe, list.getState);
  const isOffered = governanceVersion === 1;
  // Until there is a list, only a failure ends the wait.
  const isAwaited = isOffered && !state.failed;

  useEffect(() => {
    if (!isFocused || !isOffered) return;
    void list.reload();
    return list.drop;
  }, [list, isFocused, isOffered]);

  return {
    ...state,
    list,
    isCurrent,
    isAwaited,
    /** What is told while there is no list. */
    emptyKey: whyNothing(governanceVersion, isAwaited),
    retry: () => void (isOffered ? list.reload() : refreshImCapabilities()),
  };
}

function whyNothing(governanceVersion: number | null, isAwaited: boolean): MessageKey {
  if (governanceVersion === 0) return 'imGovernance.legacyUnavailable';
  if (governanceVersion === null) return 'imGovernance.capabilitiesUnknown';
  return isAwaited ? 'imGovernance.loading' : 'imGovernance.unavailable';
}
