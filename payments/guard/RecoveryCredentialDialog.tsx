/*
 * Puts one shared modal in front of both unlock methods. The parent holds the state: a non-null
 * `kind` opens the dialog and picks its wording, and whatever the user confirms goes straight to
 * `onConfirm`, neither kept nor checked here.
 */
import '@/ui/i18n/messages/ticketFunds';
import '@/ui/i18n/messages/pendingTransactions';
import { PasswordModal } from '@/ui/dialogs/PasswordModal';
import { useT } from '@/ui/i18n/t';

interface RecoveryCredentialDialogProps {
  /** Null while nothing is asked for. */
  kind: 'password' | 'pin' | null;
  isDisabled: boolean;
  onClose: () => void;
  onConfirm: (credential: string) => void;
}

/** Asks for what unlocks the key that signs a replacement. */
export function RecoveryCredentialDialog(props: RecoveryCredentialDialogProps) {
  const { kind, isDisabled, onClose, onConfirm } = props;
  const t = useT();
  // False while `kind` is null too, so the closed modal carries the password wording.
  const isPin = kind === 'pin';
  return (
    <PasswordModal
      title={t('pendingTransactions.authorize')}
      isOpen={kind !== null}
      showCloseButton
      inputLabel={t(isPin ? 'ticketFunds.pin' : 'ticketFunds.password')}
      placeholder={isPin ? t('ticketFunds.pinPlaceholder') : undefined}
      confirmDisabled={isDisabled}
      onClose={onClose}
      onConfirm={onConfirm}
    />
  );
}
