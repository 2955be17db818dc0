/*
 * Shows what a user's messaging identity is waiting for and offers one step forward. The session's
 * account fields go to a describer, which returns the text, a loading flag and the name of an
 * action. That name picks the function for the button from a small table.
 */
import '@/ui/i18n/messages/messageConnection';
import '@/ui/i18n/messages/messagingEntry';
import '@/ui/i18n/messages/messagingErrors';
import { captureError } from '@/api/log/captureError';
import { useNativeImFields } from '@/im/session/useNativeIm';
import { useT } from '@/ui/i18n/t';
import { describeIdentityState } from './entry/describeIdentityState';
import { ImScreenState } from './ImScreenState';

/** Stands in for a messaging page until the user is signed in. */
export function NativeImIdentityState() {
  const t = useT();
  // The three functions are taken out by name, so that the rest holds just the account fields the
  // describer reads.
  const { requestWalletIdentityAccess, retryWalletIdentity, refresh, ...account } =
    useNativeImFields(
      'walletIdentityStatus',
      'walletIdentityVerifying',
      'connection',
      'error',
      'requestWalletIdentityAccess',
      'retryWalletIdentity',
      'refresh',
    );
  const { isLoading, messageKey, text, actionKey, action } = describeIdentityState(account);
  // The keys have to match the action names the describer returns, or the button would have
  // nothing to run.
  const actions = {
    verify: requestWalletIdentityAccess,
    retry: retryWalletIdentity,
    // Wrapped so that a failure is reported here and the button's handler returns nothing to wait
    // for.
    refresh: () => {
      refresh().catch((error: unknown) =>
        captureError(error, { operation: 'native_im_identity_recovery' }),
      );
    },
  };
  return (
    <ImScreenState
      loading={isLoading}
      message={text ?? t(messageKey)}
      actionLabel={t(actionKey)}
      onRetry={actions[action]}
    />
  );
}
