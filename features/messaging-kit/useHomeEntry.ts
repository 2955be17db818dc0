/*
 * Joins the wallet identity's state and the connection's into one obstacle for the home, with one
 * retry that picks the step to repeat.
 */
import '@/ui/i18n/messages/messageConnection';
import '@/ui/i18n/messages/messagingEntry';
import { useNativeImFields, useNativeImStateReader } from '@/im/session/useNativeIm';
import { describeEntryState } from './entry/describeEntryState';

/** Why messaging can't be used, or null; and the one thing that may change it. */
export function useHomeEntry() {
  const readState = useNativeImStateReader();
  const account = useNativeImFields(
    'walletIdentityStatus',
    'walletIdentityVerifying',
    'walletIdentityVerificationFailed',
    'connection',
    'error',
  );
  const retry = () => {
    // Read at the time of the press, not of the render, so the choice follows the status as it is
    // then.
    const { walletIdentityStatus, ...state } = readState();
    if (walletIdentityStatus === 'ownership-required') state.requestWalletIdentityAccess();
    else if (walletIdentityStatus === 'error') state.retryWalletIdentity();
    else void state.refresh();
  };
  return { obstacle: describeEntryState(account), retry };
}
