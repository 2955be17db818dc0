/*
 * Ties a `PrivateRequests` object to React: made for the current scope, opened once governance is
 * supported and the screen has focus, and read through its subscription. The result joins its
 * state with its actions.
 */
import { useEffect, useSyncExternalStore } from 'react';
import type { ImPrivateRequestView } from '@/im/requests/privateGovernance';
import { useNativeImSceneFocus } from '@/im/session/sceneFocus';
import { useImCapabilities } from '@/im/session/useImCapabilities';
import { useNativeImSelector, useNativeImStateReader } from '@/im/session/useNativeIm';
import { useNativeImOperationScope } from '@/im/session/useNativeImOperationScope';
import { useScopedObject } from '@/im/session/useScopedObject';
import { PrivateRequests } from './PrivateRequests';

/** The list is read anew whenever the calling screen comes to the front. */
export function useNativeImPrivateRequests(view: ImPrivateRequestView) {
  const { governanceVersion } = useImCapabilities();
  const isFocused = useNativeImSceneFocus();
  const userId = useNativeImSelector(({ payload }) => payload?.userId ?? '');
  // The view is part of the scope's name, which keeps the pending and the ignored list apart.
  const isCurrent = useNativeImOperationScope(`private-requests:${view}`);
  const readState = useNativeImStateReader();
  const requests = useScopedObject(isCurrent, () => {
    // Their chat has been missing from the list.
    const onAllowed = () => void readState().refresh({ conversationsOnly: true });
    return new PrivateRequests(view, userId, isCurrent, onAllowed);
  });
  // Taken out because the object starts as loading and would stay so where it is never opened. An
  // unknown version counts as loading, an unsupported one doesn't.
  const { loading, ...state } = useSyncExternalStore(requests.subscribe, requests.getState);

  const supported = governanceVersion === 1;
  // `requests` is a dependency so that a new object is opened even when the focus hasn't changed.
  useEffect(() => {
    if (supported && isFocused) void requests.open();
  }, [supported, isFocused, requests]);

  const { reload, loadMore, decide, block } = requests;
  return {
    ...state,
    loading: supported ? loading : governanceVersion === null,
    reload,
    loadMore,
    decide,
    block,
  };
}
