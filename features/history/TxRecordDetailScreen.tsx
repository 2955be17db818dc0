import { ScreenNotThereYet } from '@/ui/placeholder/ScreenNotThereYet';

export function TxRecordDetailScreen(_props: { txId: string }) {
  return <ScreenNotThereYet />;
}
