/*
 * Shows the transaction record whose id is in the route, under its own title.
 */
import '@/ui/i18n/messages/stack';
import { Stack } from 'expo-router';
import { TxRecordDetailScreen } from '@/features/history/TxRecordDetailScreen';
import { useT } from '@/ui/i18n/t';
import { useLeaveWithout } from '@/ui/navigation/useLeaveWithout';
import { useRouteText } from '@/ui/navigation/useRouteText';

export default function RecordDetailRoute() {
  const t = useT();
  const txId = useRouteText('id');
  // Runs before the check for an id, since hooks must be called on every render.
  useLeaveWithout(txId);
  return (
    <>
      <Stack.Screen options={{ title: t('home.record') }} />
      {txId ? <TxRecordDetailScreen txId={txId} /> : null}
    </>
  );
}
