/*
 * Asks for the credential of the selected wallet identity in a password modal. The texts are fixed
 * here, while the identity supplies the state and receives the secret.
 */
import '@/ui/i18n/messages/messagingActivation';
import '@/ui/i18n/messages/messagingEntry';
import type { SelectedImIdentity } from '@/im/session/identity/useNativeImWalletIdentity';
import { PasswordModal } from '@/ui/dialogs/PasswordModal';
import { useT } from '@/ui/i18n/t';

/** Asks for the PIN or password of the wallet that proves whose it is. */
export function WalletCredentialDialog({ identity }: { identity: SelectedImIdentity }) {
  const { credentialModalOpen, credentialKind, credentialErrorCode, verifying } = identity;
  const t = useT();
  const isPin = credentialKind === 'pin';
  // A wrong credential gets its own text; any other code falls back to the general failure.
  const errorKey =
    credentialErrorCode === 'invalid-credential'
      ? 'common.invalidPassword'
      : 'social.walletOwnershipVerificationFailed';
  const error = credentialErrorCode ? t(errorKey) : undefined;
  // The promise of submitCredential is dropped, so its outcome shows only through the identity's
  // fields: verifying first, then perhaps an error code.
  return (
    <PasswordModal
      title={t('social.walletOwnershipVerifyTitle')}
      isOpen={credentialModalOpen}
      showCloseButton
      inputLabel={t(isPin ? 'social.walletOwnershipPinHint' : 'social.walletOwnershipPasswordHint')}
      errorHint={verifying ? t('social.messageEntryVerifying') : error}
      confirmDisabled={verifying}
      onClose={identity.closeCredentialModal}
      onConfirm={(secret) => void identity.submitCredential(secret)}
    />
  );
}
