import { useT } from '@/ui/i18n/t';
import { CredentialSheet } from './CredentialSheet';

interface NetworkAccountBackfillSheetProps {
  isOpen: boolean;
  onClose: () => void;
  isSubmitting: boolean;
  onConfirm: (credential: string) => void;
}

/** Asks for what opens the wallet that lacks an account on the chosen network. */
export function NetworkAccountBackfillSheet(props: NetworkAccountBackfillSheetProps) {
  const t = useT();
  return (
    <CredentialSheet
      {...props}
      title={t('wallet.backfillNetworkAccountTitle')}
      description={t('wallet.backfillNetworkAccountDescription')}
      confirmText={t('common.confirm')}
      captureTag="network-account-backfill-password-sheet"
    />
  );
}
