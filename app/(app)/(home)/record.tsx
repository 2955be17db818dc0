/*
 * Lists transaction records under a header that holds both the title and the network selector.
 */
import '@/ui/i18n/messages/stack';
import { TxRecordListScreen } from '@/features/history/TxRecordListScreen';
import { HeaderNetworkSelector } from '@/features/send/HeaderNetworkSelector';
import { useT } from '@/ui/i18n/t';

export default function RecordRoute() {
  const t = useT();
  return (
    <>
      <HeaderNetworkSelector title={t('home.record')} />
      <TxRecordListScreen />
    </>
  );
}
