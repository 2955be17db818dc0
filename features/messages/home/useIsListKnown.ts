import { useEffect } from 'react';
import { useNativeImFields, useNativeImStateReader } from '@/im/session/useNativeIm';
import { useNativeImAccountKey } from '@/im/session/useNativeImAccountKey';
import { useScopedState } from '@/im/session/useScopedState';

/** Whether an empty list means that there are no chats: until it has been read, nobody knows. */
export function useIsListKnown(): boolean {
  const readState = useNativeImStateReader();
  const { connection, payload } = useNativeImFields('connection', 'payload');
  const [isKnown, setKnown] = useScopedState(useNativeImAccountKey(), false);
  const canRead = connection === 'connected' && payload !== null;
  useEffect(() => {
    if (!canRead || isKnown) return;
    // Joins the refresh that every new connection starts.
    void readState()
      .refresh({ background: true })
      .finally(() => setKnown(true));
  }, [canRead, isKnown, setKnown, readState]);
  return isKnown;
}
