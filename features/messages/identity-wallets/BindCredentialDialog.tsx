/*
 * Shows the password dialog of a wallet proof and passes what is typed to it. Whether it is open,
 * which secret it asks for and what went wrong all come from the proof, so the dialog keeps no
 * state of its own.
 */
import '@/ui/i18n/messages/messagingActivation';
import { PasswordModal } from '@/ui/dialogs/PasswordModal';
import { useT } from '@/ui/i18n/t';
import type { ShownIdentityWallets } from './useNativeImIdentityWallets';

/** Asks for the PIN or password of the wallet that is about to be linked. */
export function BindCredentialDialog({ proof }: Pick<ShownIdentityWallets, 'proof'>) {
  const { credentialModalOpen, credentialKind, credentialErrorCode, verifying } = proof;
  const t = useT();
  const isPin = credentialKind === 'pin';
  const isWrong = credentialErrorCode === 'invalid-credential';
  // Only a wrong secret is called that; other error codes get the general message. While
  // verifying, the progress text takes the place of either.
  const errorKey = isWrong ? 'common.invalidPassword' : 'social.identityWalletsBindFailed';
  const error = credentialErrorCode ? t(errorKey) : undefined;
  return (
    <PasswordModal
      title={t('social.identityWalletsBindTitle')}
      isOpen={credentialModalOpen}
      showCloseButton
      inputLabel={t(isPin ? 'social.walletOwnershipPinHint' : 'social.walletOwnershipPasswordHint')}
      errorHint={verifying ? t('social.identityWalletsVerifying') : error}
      confirmDisabled={verifying}
      onClose={proof.closeCredentialModal}
      onConfirm={(secret) => void proof.submitCredential(secret)}
    />
  );
}
