/*
 * Describes the wait or the trouble while a page has no identity to show messages for. A missing
 * proof of ownership is settled first; everything else depends on the identity's status together
 * with the connection.
 */
import { messagingErrorText } from '@/im/session/messagingErrorText';
import type { NativeImState } from '@/im/session/nativeImState';
import type { MessageKey } from '@/ui/i18n/messageKeys';

type IdentityInput = Pick<
  NativeImState,
  'walletIdentityStatus' | 'walletIdentityVerifying' | 'connection' | 'error'
>;

interface IdentityDescription {
  readonly isLoading: boolean;
  readonly messageKey: MessageKey;
  /** Takes the place of the message. */
  readonly text?: string;
  readonly actionKey: MessageKey;
  /**
   * Tells the caller what the button should do, since 'refresh' and 'retry' share one label.
   */
  readonly action: 'verify' | 'refresh' | 'retry';
}

/** What a messaging page says and offers while there is nobody whose messages it could show. */
export function describeIdentityState(input: IdentityInput): IdentityDescription {
  const { walletIdentityStatus: status, connection, error } = input;
  if (status === 'ownership-required') {
    // The action stays 'verify' while a proof runs; isLoading is what tells the two apart.
    const isLoading = input.walletIdentityVerifying;
    return {
      isLoading,
      messageKey: isLoading ? 'social.messageEntryVerifying' : 'social.walletOwnershipRequired',
      actionKey: 'social.walletOwnershipVerifyAction',
      action: 'verify',
    };
  }
  const isConnecting = connection === 'connecting' || connection === 'reconnecting';
  // A connection under way counts as loading only once the identity is ready: 'ready' with
  // 'reconnecting' loads, while 'error' with 'reconnecting' shows the unavailable message.
  const isLoading = status === 'resolving' || (status === 'ready' && isConnecting);
  // An error's text is given even while loading, so a caller that wants only the loading message
  // has to look at isLoading.
  return {
    isLoading,
    messageKey: isLoading ? 'common.loading' : 'social.walletOwnershipUnavailable',
    text: error ? messagingErrorText(error, 'social.messageConnectionUnavailable') : undefined,
    actionKey: 'social.retry',
    action: status === 'ready' ? 'refresh' : 'retry',
  };
}
