import '@/ui/i18n/messages/messageConnection';
import '@/ui/i18n/messages/messagingEntry';
import { useNativeImFields } from '@/im/session/useNativeIm';
import { useT } from '@/ui/i18n/t';
import { describeEntryState } from './entry/describeEntryState';
import { ImScreenState } from './ImScreenState';

interface NativeImHomeEntryStateProps {
  onRetry: () => void;
  loginRequired?: boolean;
  /** The user is being signed in again. */
  recovering?: boolean;
  /** Why that failed. */
  recoveryError?: string;
}

/** Why the messaging home can't be used, and what to do about it; nothing while it can. */
export function NativeImHomeEntryState({ onRetry, ...recovery }: NativeImHomeEntryStateProps) {
  const t = useT();
  const account = useNativeImFields(
    'walletIdentityStatus',
    'walletIdentityVerifying',
    'walletIdentityVerificationFailed',
    'connection',
    'error',
  );
  const state = describeEntryState({ ...account, ...recovery });
  if (!state) return null;
  return (
    <ImScreenState
      loading={state.isVerifying}
      title={t(state.titleKey)}
      message={state.text ?? t(state.messageKey)}
      actionLabel={t(state.actionKey)}
      onRetry={onRetry}
    />
  );
}
