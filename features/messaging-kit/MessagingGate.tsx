import { Fragment, type ReactNode } from 'react';
import { useNativeImSelector } from '@/im/session/useNativeIm';
import { useNativeImAccountKey } from '@/im/session/useNativeImAccountKey';
import { MessagingEntryState } from './MessagingEntryState';

/** Lets only signed-in users see what is in it, and begins it anew for each of them. */
export function MessagingGate({ children }: { children: ReactNode }) {
  const accountKey = useNativeImAccountKey();
  const isSignedIn = useNativeImSelector(({ payload }) => payload !== null);
  return isSignedIn ? <Fragment key={accountKey}>{children}</Fragment> : <MessagingEntryState />;
}
