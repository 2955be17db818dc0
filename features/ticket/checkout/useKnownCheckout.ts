import { useState } from 'react';
import { type BoxCheckoutState, isReadFailed } from './boxCheckoutState';
import { isUnsignedPurchase } from './boxPurchase';

/**
 * While a purchase is read again, or can't be, what was last known of it stays in sight. The state
 * forgets it at each step, as no step may build on it. Only what was unpaid goes once a read has failed:
 * it may have been paid since.
 */
export function useKnownCheckout(state: BoxCheckoutState): BoxCheckoutState {
  const [known, setKnown] = useState(state);
  const mayBePaid = known.order !== null && isUnsignedPurchase(known.order) && isReadFailed(state);
  if (!isUnread(state) || mayBePaid) {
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
