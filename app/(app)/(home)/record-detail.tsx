import { Stack, useLocalSearchParams } from 'expo-router';
import { useEffect } from 'react';
import { TxRecordDetailScreen } from '@/features/history/TxRecordDetailScreen';
import { routeText } from '@/shell/stack/routeText';
import { useT } from '@/ui/i18n/t';
import { goBackOrHome } from '@/ui/navigation/goBackOrHome';

export default function RecordDetailRoute() {
  const t = useT();
  const txId = routeText(useLocalSearchParams().id);
  useEffect(() => {
    if (!txId) goBackOrHome();
  }, [txId]);
  return (
    <>
      <Stack.Screen options={{ title: t('home.record') }} />
      {txId ? <TxRecordDetailScreen txId={txId} /> : null}
    </>
  );
}
