/*
 * Connects the Pi activation dialog to the opener of the official wallet. The parent owns the open
 * state, and opening the wallet doesn't close the dialog.
 */
import '@/ui/i18n/messages/receive';
import { PiWalletActivationModal } from '@/ui/dialogs/PiWalletActivationModal';
import { useT } from '@/ui/i18n/t';
import { useRootToast } from '@/ui/toast/useAppToast';
import { openOfficialPiWallet } from './openOfficialPiWallet';

interface PiActivationGuideProps {
  address?: string;
  isOpen: boolean;
  onClose: () => void;
}

/** Tells how to activate the address, and leads to where that is done. */
export function PiActivationGuide({ address = '', isOpen, onClose }: PiActivationGuideProps) {
  const t = useT();
  const { showToast } = useRootToast();
  return (
    <PiWalletActivationModal
      address={address}
      isOpen={isOpen}
      onClose={onClose}
      onOpenOfficialWallet={() => {
        // A rejected opening ends in a toast here, so the dialog's callback never has to handle a
        // promise.
        openOfficialPiWallet().catch(() => showToast(t('wallet.piOfficialWalletOpenFailed')));
      }}
    />
  );
}
