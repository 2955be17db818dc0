import '@/ui/i18n/messages/walletManagement';
import { PasswordModal } from '@/ui/dialogs/PasswordModal';
import { useT } from '@/ui/i18n/t';

interface CredentialDialogProps {
  title: string;
  isOpen: boolean;
  /** False asks for the password of a wallet of the older security version. */
  isPasscode: boolean;
  hint?: string;
  isBlocked?: boolean;
  onClose: () => void;
  onConfirm: (credential: string) => void;
}

/** Asks for whichever credential opens the wallet. */
export function CredentialDialog(props: CredentialDialogProps) {
  const t = useT();
  return (
    <PasswordModal
      title={props.title}
      isOpen={props.isOpen}
      inputLabel={props.isPasscode ? t('wallet.setupAppPasscodeLabel') : undefined}
      placeholder={props.isPasscode ? t('wallet.setupAppPasscodePlaceholder') : undefined}
      errorHint={props.hint}
      confirmDisabled={props.isBlocked}
      onClose={props.onClose}
      onConfirm={props.onConfirm}
    />
  );
}
