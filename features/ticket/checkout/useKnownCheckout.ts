import { useState } from 'react';
import type { BoxCheckoutState } from './boxCheckoutState';

/**
 * While a purchase is read again, or can't be, what was last known of it stays in sight. The state
 * forgets it at each step, as no step may build on it.
 */
export function useKnownCheckout(state: BoxCheckoutState): BoxCheckoutState {
  const [known, setKnown] = useState(state);
  if (!isUnread(state)) {
    if (known !== state) setKnown(state);
    return state;
  }
  const { intent, order, signedHash, bindRefused } = known;
  const isSame = state.intent?.requestId === intent?.requestId;
  const isNothingRead = state.intent === null && state.phase !== 'unknown';
  return isSame || isNothingRead ? { ...state, intent, order, signedHash, bindRefused } : state;
}

function isUnread({ phase, order }: BoxCheckoutState): boolean {
  return order === null && (phase === 'loading' || phase === 'working' || phase === 'unknown');
}
