import { toNativeImActivationGate } from '@/im/session/activation';
import { useNativeImSelector } from '@/im/session/useNativeIm';
import { NativeImActivationState } from './NativeImActivationState';
import { NativeImIdentityState } from './NativeImIdentityState';

/** Tells a user who isn't signed in to messaging what keeps them out, and offers the way in. */
export function MessagingEntryState() {
  const isKeptOut = useNativeImSelector(
    ({ socialActivation }) => toNativeImActivationGate(socialActivation) !== null,
  );
  return isKeptOut ? <NativeImActivationState /> : <NativeImIdentityState />;
}
