/*
 * Connects the password dialog to the authorization it is given, which decides when the dialog is
 * open, what it asks for and which error it shows. Closing cancels the authorization, and
 * confirming submits the credential to it.
 */
import '@/ui/i18n/messages/socialWalletSigning';
import '@/ui/i18n/messages/ticketFunds';
import type { SocialWalletAuthorization } from '@/im/session/money/useSocialWalletAuthorization';
import { PasswordModal } from '@/ui/dialogs/PasswordModal';
import { useT } from '@/ui/i18n/t';

/** Asks for the PIN or password of the wallet that signs for the social wallet. */
export function SocialWalletCredential({
  authorization,
}: {
  authorization: SocialWalletAuthorization;
}) {
  // Any kind other than 'pin' is labelled as a password. Confirming is disabled during a
  // submission, so the same credential isn't sent twice.
  const { credentialOpen, credentialKind, credentialError, credentialSubmitting } = authorization;
  const t = useT();
  return (
    <PasswordModal
      title={t('social.redPacketSignTitle')}
      isOpen={credentialOpen}
      showCloseButton
      inputLabel={t(credentialKind === 'pin' ? 'ticketFunds.pin' : 'ticketFunds.password')}
      errorHint={credentialError ? t(credentialError) : undefined}
      confirmDisabled={credentialSubmitting}
      onClose={authorization.cancel}
      onConfirm={(credential) => void authorization.submitCredential(credential)}
    />
  );
}
