import { PasswordModal } from '@/ui/dialogs/PasswordModal';
import { useT } from '@/ui/i18n/t';
import type { useWalletAuthorization } from '@/wallet/signing/useWalletAuthorization';

interface AuthorizationDialogProps {
  title: string;
  authorization: ReturnType<typeof useWalletAuthorization>;
}

/** Asks for the PIN or password of the wallet that signs. */
export function AuthorizationDialog({ title, authorization }: AuthorizationDialogProps) {
  const t = useT();
  const isPin = authorization.credentialKind === 'pin';
  return (
    <PasswordModal
      title={title}
      isOpen={authorization.credentialOpen}
      showCloseButton
      inputLabel={t(isPin ? 'ticketFunds.pin' : 'ticketFunds.password')}
      placeholder={t(isPin ? 'ticketFunds.pinPlaceholder' : 'ticketFunds.password')}
      errorHint={authorization.credentialError ? t(authorization.credentialError) : undefined}
      confirmDisabled={authorization.credentialSubmitting}
      onClose={authorization.cancel}
      onConfirm={(credential) => void authorization.submitCredential(credential)}
    />
  );
}
