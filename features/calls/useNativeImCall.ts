import { createContext, use } from 'react';
import type { PrivateCallMediaType } from '@/im/requests/privateCalls';

/** What the app around a call may ask of it. */
export interface NativeImCall {
  /** Rings somebody; fails when that can't be, with an error for `messagingErrorText`. */
  start(targetUserId: string, mediaType: PrivateCallMediaType): Promise<void>;
}

export const NativeImCallContext = createContext<NativeImCall | null>(null);

export function useNativeImCall(): NativeImCall {
  const call = use(NativeImCallContext);
  if (!call) throw new Error('Call provider missing');
  return call;
}
