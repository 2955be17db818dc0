/*
 * Pairs an identity authorization, which does the signing, with the password dialog that asks for
 * the credential. The authorization belongs to a scope of five values and is replaced during
 * render as soon as one of them differs. Its store drives the dialog, and the dialog sends the
 * credential back through `submit`. Callers must draw `dialog`, or a request for a credential
 * can't be answered.
 */
import '@/ui/i18n/messages/messagingActivation';
import { type ReactNode, useEffect, useState, useSyncExternalStore } from 'react';
import { useStore } from 'zustand';
import {
  getWalletCoreSessionScope,
  subscribeWalletCoreSessionScope,
} from '@/api/wallet-core/sessionScope';
import { useNativeImSceneFocus } from '@/im/session/sceneFocus';
import { useNativeImSelector } from '@/im/session/useNativeIm';
import { PasswordModal } from '@/ui/dialogs/PasswordModal';
import { useT } from '@/ui/i18n/t';
import { usePinHint } from '@/wallet/sheets/usePinHint';
import {
  createIdentityAuthorization,
  type GovernanceSigningContext,
  type IdentityAuthorization,
} from './governance/signing/identityAuthorization';

export type { GovernanceSigningContext };

interface GovernanceIdentityAuthorization extends Pick<IdentityAuthorization, 'authenticate'> {
  /** To be drawn by the screen that asks. */
  readonly dialog: ReactNode;
}

/**
 * Signs with the wallet that stands for the user's messaging identity. Another scope, user or `requireCurrent`
 * ends what is under way, so that function must stay the same for as long as its answer can.
 */
export function useGovernanceIdentityAuthorization(
  scopeKey: string,
  requireCurrent: () => void,
  title: string,
): GovernanceIdentityAuthorization {
  const t = useT();
  // Without focus the dialog is hidden but not closed: `isOpen` in the store stays as it is.
  const isFocused = useNativeImSceneFocus();
  const pinHint = usePinHint();
  const socialUid = useNativeImSelector(({ socialIdentityUid }) => socialIdentityUid);
  const userId = useNativeImSelector(({ payload }) => payload?.userId);
  const session = useSyncExternalStore(subscribeWalletCoreSessionScope, getWalletCoreSessionScope);

  const scope = [scopeKey, requireCurrent, socialUid, userId, session] as const;
  const open = () => ({
    scope,
    authorization: createIdentityAuthorization({
      socialUid,
      requireCurrent,
      showPinStatus: pinHint.show,
    }),
  });
  const [held, setHeld] = useState(open);
  // The parts are compared by identity and position. Replacing the authorization here, not in an
  // effect, means that this render already returns the new one. A `requireCurrent` created on each
  // render would never match, and React would stop the component for rendering too many times.
  const current = held.scope.every((part, index) => part === scope[index]) ? held : open();
  if (current !== held) setHeld(current);
  const { authorization } = current;
  // What `attach` returns serves as the effect's cleanup, so it runs when another authorization
  // takes over and on unmount.
  useEffect(() => authorization.attach(), [authorization]);

  const { isOpen, kind, isAttempting, isPasswordWrong } = useStore(authorization.state);
  const isPin = kind === 'pin';
  // Only a wrong password is told from the store; for a PIN the hint and the lock come from
  // `pinHint`.
  const passwordHint = isPasswordWrong ? t('common.invalidPassword') : undefined;
  return {
    authenticate: authorization.authenticate,
    dialog: (
      <PasswordModal
        title={title}
        isOpen={isOpen && isFocused}
        showCloseButton
        inputLabel={t(
          isPin ? 'social.walletOwnershipPinHint' : 'social.walletOwnershipPasswordHint',
        )}
        errorHint={isPin ? pinHint.hint : passwordHint}
        confirmDisabled={isAttempting || (isPin && pinHint.isLocked)}
        onClose={authorization.close}
        onConfirm={(credential) => void authorization.submit(credential)}
      />
    ),
  };
}
