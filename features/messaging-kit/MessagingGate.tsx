import { Fragment, type ReactNode } from 'react';
import { toNativeImActivationGate } from '@/im/session/activation';
import { useNativeImSelector } from '@/im/session/useNativeIm';
import { useNativeImAccountKey } from '@/im/session/useNativeImAccountKey';
import { NativeImActivationState } from './NativeImActivationState';
import { NativeImIdentityState } from './NativeImIdentityState';

/** Lets only signed-in users see what is in it, and begins it anew for each of them. */
export function MessagingGate({ children }: { children: ReactNode }) {
  const accountKey = useNativeImAccountKey();
  const isSignedIn = useNativeImSelector(({ payload }) => payload !== null);
  const isKeptOut = useNativeImSelector(
    ({ socialActivation }) => toNativeImActivationGate(socialActivation) !== null,
  );
  if (isSignedIn) return <Fragment key={accountKey}>{children}</Fragment>;
  return isKeptOut ? <NativeImActivationState /> : <NativeImIdentityState />;
}
