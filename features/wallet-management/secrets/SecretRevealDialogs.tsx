/*
 * Gathers the dialogs around showing a private key. They come in order: the education dialog
 * starts the request, which may then open the credential dialog or the one that asks for a backup.
 * The screenshot warning stands apart from that path. Nothing is stored here: the state comes from
 * the reveal object and from the parent.
 */
import { AlertModal } from '@/ui/dialogs/AlertModal';
import { MnemonicEducationGate } from '@/ui/dialogs/MnemonicEducationGate';
import { useT } from '@/ui/i18n/t';
import { CredentialDialog } from '@/wallet/sheets/CredentialDialog';
import { ScreenshotWarning } from '@/wallet/sheets/ScreenshotWarning';
import type { SecretReveal } from './useSecretReveal';

interface SecretRevealDialogsProps {
  reveal: SecretReveal;
  isEducationOpen: boolean;
  onCloseEducation: () => void;
  isScreenshotTaken: boolean;
  onCloseScreenshot: () => void;
}

export function SecretRevealDialogs(props: SecretRevealDialogsProps) {
  const { reveal, isEducationOpen, onCloseEducation } = props;
  // One credential dialog serves both the passcode and the older password; isPasscode tells it
  // which.
  const { credential, backup } = reveal;
  const t = useT();
  return (
    <>
      <MnemonicEducationGate
        variant="privateKey"
        isOpen={isEducationOpen}
        onClose={onCloseEducation}
        onConfirm={() => {
          // Closed before the request starts, so that it does not stay open along with the dialog
          // that may follow.
          onCloseEducation();
          void reveal.requestReveal();
        }}
      />
      <CredentialDialog
        title={t('wallet.showPrivateKey')}
        isOpen={credential.isOpen}
        isPasscode={credential.isPasscode}
        hint={credential.hint}
        isBlocked={credential.isBlocked}
        onClose={credential.close}
        onConfirm={credential.confirm}
      />
      <AlertModal
        isOpen={backup.isOpen}
        onClose={backup.close}
        title={t('wallet.backupGateTitle')}
        message={t('wallet.backupGateMessage')}
        confirmText={t('wallet.backupGateConfirm')}
        onConfirm={backup.start}
        cancelText={t('wallet.backupGateCancel')}
      />
      <ScreenshotWarning isOpen={props.isScreenshotTaken} onClose={props.onCloseScreenshot} />
    </>
  );
}
