import '@/ui/i18n/messages/ticketFunds';
import { PasswordModal } from '@/ui/dialogs/PasswordModal';
import { useT } from '@/ui/i18n/t';
import type { WalletAuthentication } from '@/wallet/signing/unlockAccountKey';

interface SigningCredentialDialogProps {
  title: string;
  isOpen: boolean;
  /** What opens the key; null while that isn't known. */
  kind: WalletAuthentication['kind'] | null;
  /** What was wrong with the last try. */
  hint?: string;
  isBlocked?: boolean;
  onClose: () => void;
  onConfirm: (credential: string) => void;
}

/** Asks for the PIN or password of the wallet that is about to sign. */
export function SigningCredentialDialog(props: SigningCredentialDialogProps) {
  const t = useT();
  const isPin = props.kind === 'pin';
  return (
    <PasswordModal
      title={props.title}
      isOpen={props.isOpen}
      showCloseButton
      inputLabel={t(isPin ? 'ticketFunds.pin' : 'ticketFunds.password')}
      placeholder={isPin ? t('ticketFunds.pinPlaceholder') : undefined}
      errorHint={props.hint}
      confirmDisabled={props.isBlocked}
      onClose={props.onClose}
      onConfirm={props.onConfirm}
    />
  );
}
