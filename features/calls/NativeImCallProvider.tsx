import { type ReactNode, useState } from 'react';
import { useAfterFirstScreen } from '@/frame/useAfterFirstScreen';
import { useNativeImSelector } from '@/im/session/useNativeIm';
import { type NativeImCall, NativeImCallContext } from './useNativeImCall';

const load = async () => (await import('./call/CallHost')).CallHost;

/** Lets everything within place calls. What runs them is loaded once somebody is signed in to messaging. */
export function NativeImCallProvider({ children }: { children: ReactNode }) {
  const [calls] = useState(createCalls);
  return (
    <NativeImCallContext value={calls}>
      {children}
      <SignedInCalls onChange={calls.setRunning} />
    </NativeImCallContext>
  );
}

/** Apart from the provider, so that signing in redraws nothing else. */
function SignedInCalls({ onChange }: { onChange: (running: NativeImCall | null) => void }) {
  const isSignedIn = useNativeImSelector(({ payload }) => Boolean(payload?.userId));
  const Host = useAfterFirstScreen(load, 'load_calls', isSignedIn);
  return Host ? <Host onChange={onChange} /> : null;
}

function createCalls() {
  let running: NativeImCall | null = null;
  return {
    start: async (...call: Parameters<NativeImCall['start']>) => {
      if (!running) throw new Error('PRIVATE_CALLS_NOT_LOADED');
      await running.start(...call);
    },
    setRunning: (next: NativeImCall | null) => {
      running = next;
    },
  };
}
