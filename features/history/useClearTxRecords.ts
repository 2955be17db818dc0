import '@/ui/i18n/messages/assetHome';
import { invalidateTxListCaches } from '@/payments/sent/txListInvalidation';
import { showSystemAlert } from '@/platform/system-alert/systemAlert';
import { useT } from '@/ui/i18n/t';

/** Asks, then lets go of every history list on this device. What it sent itself stays stored. */
export function useClearTxRecords({ onCleared }: { onCleared: () => void }): () => void {
  const t = useT();
  return () =>
    showSystemAlert(t('record.clearConfirmTitle'), t('record.clearConfirmMessage'), [
      { text: t('common.cancel'), style: 'cancel' },
      {
        text: t('record.clearConfirm'),
        style: 'destructive',
        onPress: () => {
          invalidateTxListCaches({ discardSnapshots: true });
          onCleared();
        },
      },
    ]);
}
