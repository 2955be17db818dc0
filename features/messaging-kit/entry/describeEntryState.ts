/*
 * Decides whether the way into messaging is blocked and, if so, what to tell the user.
 * describeEntryState reduces the session's state to a few flags, and three helpers turn these into
 * title, action and message. Each helper has its own order of precedence, so a change to one
 * doesn't carry over to the others.
 */
import { messagingErrorText } from '@/im/session/messagingErrorText';
import type { NativeImState } from '@/im/session/nativeImState';
import type { MessageKey } from '@/ui/i18n/messageKeys';

interface EntryInput
  extends Pick<
    NativeImState,
    | 'walletIdentityStatus'
    | 'walletIdentityVerifying'
    | 'walletIdentityVerificationFailed'
    | 'connection'
    | 'error'
  > {
  readonly loginRequired?: boolean;
  readonly recovering?: boolean;
  readonly recoveryError?: string;
}

interface EntryState {
  readonly isVerifying: boolean;
  readonly titleKey: MessageKey;
  readonly messageKey: MessageKey;
  /** Takes the place of the message. */
  readonly text?: string;
  readonly actionKey: MessageKey;
}

/** Null while messaging can be used, or is about to be. */
export function describeEntryState(input: EntryInput): EntryState | null {
  const { walletIdentityStatus, connection, loginRequired = false, recoveryError } = input;
  const isUnproved = walletIdentityStatus === 'ownership-required';
  // A verifying flag left on after the identity is ready has no effect.
  const isVerifying = isUnproved && input.walletIdentityVerifying;
  // Never true together with isVerifying: a proof under way must not offer to start another.
  const needsProof = isUnproved && !isVerifying;
  const hasFailed = walletIdentityStatus === 'error' || connection === 'error';
  // An identity still being resolved counts as usable here, so a page doesn't flash a warning
  // while it is looked up.
  const isUsable = !isUnproved && !hasFailed && !loginRequired && !recoveryError;
  // Recovery is tested first and hides every other trouble, even a recoveryError.
  if (input.recovering || isUsable) return null;
  return {
    isVerifying,
    titleKey: titleOf(isVerifying, needsProof),
    actionKey: actionOf(loginRequired, needsProof),
    ...messageOf(input, isVerifying, needsProof),
  };
}

function titleOf(isVerifying: boolean, needsProof: boolean): MessageKey {
  if (isVerifying) return 'social.messageEntryVerifying';
  return needsProof ? 'social.walletOwnershipVerifyTitle' : 'social.messageEntryFailed';
}

/**
 * Login goes before proof, as it does in messageOf, so the button fits the message.
 */
function actionOf(loginRequired: boolean, needsProof: boolean): MessageKey {
  if (loginRequired) return 'social.messageLoginAction';
  return needsProof ? 'social.walletOwnershipVerifyAction' : 'social.retry';
}

/**
 * The first match wins: recovery error, login, proof under way, proof needed, then the connection.
 * The plain error comes last, so it never covers a step that the user has to take.
 */
function messageOf(
  input: EntryInput,
  isVerifying: boolean,
  needsProof: boolean,
): Pick<EntryState, 'messageKey' | 'text'> {
  // Serves both as the key and as the fallback for the error's text, because messageKey is
  // required even where text replaces it.
  const fallbackKey = 'social.messageConnectionUnavailable';
  const shown = (error: string) =>
    ({
      messageKey: fallbackKey,
      text: messagingErrorText(error, fallbackKey),
    }) as const;
  if (input.recoveryError) return shown(input.recoveryError);
  if (input.loginRequired) return { messageKey: 'social.messageLoginRequired' };
  if (isVerifying) return { messageKey: 'social.messageEntryPreparing' };
  if (needsProof) {
    return {
      messageKey: input.walletIdentityVerificationFailed
        ? 'social.walletOwnershipVerificationFailed'
        : 'social.walletOwnershipRequired',
    };
  }
  return input.error ? shown(input.error) : { messageKey: fallbackKey };
}
