import { openAddress } from '@/platform/open-address/openAddress';
import { buildExplorerTxUrl } from '../explorerLinks';
import { useTxDetailQuery } from '../useTxDetailQuery';

export function useTxRecordDetail(id: string) {
  const query = useTxDetailQuery(id);
  const { data: tx } = query;
  return {
    ...query,
    viewOnExplorer: () => {
      if (tx) void openAddress(buildExplorerTxUrl(tx.network, tx.tx_hash));
    },
  };
}
