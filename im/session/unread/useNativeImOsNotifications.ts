import { useEffect } from 'react';
import { useNativeImStore } from '../useNativeIm';
import { keepUnreadNumbers } from './keepUnreadNumbers';

/** Shows on the app's icon what waits for the selected account. */
export function useNativeImOsNotifications(address: string | undefined): void {
  const store = useNativeImStore();
  useEffect(() => keepUnreadNumbers(store, address), [store, address]);
}
