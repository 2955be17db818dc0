/*
 * Puts a password modal in front of an identity proof, with title, progress and failure texts
 * chosen by the caller. The proof holds all the state, and the secret and the wish to close go
 * straight back to it.
 */
import '@/ui/i18n/messages/messagingActivation';
import type {
  NativeImIdentityProof,
  NativeImIdentityProofState,
} from '@/im/session/identity/proof';
import { PasswordModal } from '@/ui/dialogs/PasswordModal';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { useT } from '@/ui/i18n/t';

interface ProofCredentialDialogProps {
  proof: NativeImIdentityProofState &
    Pick<NativeImIdentityProof, 'submitCredential' | 'closeCredentialModal'>;
  title: MessageKey;
  verifying: MessageKey;
  /**
   * Shown for every error code except 'invalid-credential', which has a text of its own.
   */
  failed: MessageKey;
}

/** Asks for the PIN or password of a wallet that proves whose it is. */
export function ProofCredentialDialog(props: ProofCredentialDialogProps) {
  const { proof, title, verifying, failed } = props;
  const { credentialErrorCode } = proof;
  const t = useT();
  const isPin = proof.credentialKind === 'pin';
  const errorKey = credentialErrorCode === 'invalid-credential' ? 'common.invalidPassword' : failed;
  // Decides whether an error shows at all: without a code errorKey already equals failed, but must
  // not appear.
  const error = credentialErrorCode ? t(errorKey) : undefined;
  // While the proof is being verified, the progress text takes the place of an earlier error and
  // confirming is disabled.
  return (
    <PasswordModal
      title={t(title)}
      isOpen={proof.credentialModalOpen}
      showCloseButton
      inputLabel={t(isPin ? 'social.walletOwnershipPinHint' : 'social.walletOwnershipPasswordHint')}
      errorHint={proof.verifying ? t(verifying) : error}
      confirmDisabled={proof.verifying}
      onClose={proof.closeCredentialModal}
      onConfirm={(secret) => void proof.submitCredential(secret)}
    />
  );
}
