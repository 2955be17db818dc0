/*
 * Connects the state kept by `useWalletAuthorization` to `SigningCredentialDialog`: its flags,
 * kind and error go down as props, closing the dialog cancels the authorization, and a confirmed
 * credential is submitted to it.
 */
import { useT } from '@/ui/i18n/t';
import type { useWalletAuthorization } from '@/wallet/signing/useWalletAuthorization';
import { SigningCredentialDialog } from './SigningCredentialDialog';

interface AuthorizationDialogProps {
  title: string;
  /**
   * Without `scopeKey` and `address` in the type, a screen may pass an object that lacks them.
   */
  authorization: Omit<ReturnType<typeof useWalletAuthorization>, 'scopeKey' | 'address'>;
}

/** What a screen with `useWalletAuthorization` shows for it. */
export function AuthorizationDialog({ title, authorization }: AuthorizationDialogProps) {
  const t = useT();
  const { credentialError } = authorization;
  return (
    <SigningCredentialDialog
      title={title}
      isOpen={authorization.credentialOpen}
      kind={authorization.credentialKind}
      hint={credentialError ? t(credentialError) : undefined}
      isBlocked={authorization.credentialSubmitting}
      onClose={authorization.cancel}
      onConfirm={(credential) => void authorization.submitCredential(credential)}
    />
  );
}
