/*
 * Turns the selected account's records into rows for a list screen. The records are first filtered
 * for display, then narrowed to those that name the address, then grouped by day, while the
 * query's other fields pass through. hasData looks at the records before either filter, so it can
 * be true while rows is empty.
 */
import { captureError } from '@/api/log/captureError';
import type { TxRecord } from '@/payments/sent/txRecord';
import { useSelectedAccount } from '@/wallet/session/useSelectedAccount';
import { openExplorerForAddress } from '../explorerLinks';
import { filterTxsForDisplay } from '../filterTxsForDisplay';
import { listTxsByDay } from '../listTxsByDay';
import { useTxRecordList } from '../useTxRecordList';

/** The whole history of the selected account on the selected network. */
export function useTxRecordListScreen() {
  const { selectedAccount, selectedNetwork } = useSelectedAccount();
  const { data, ...query } = useTxRecordList();
  const address = selectedAccount?.address;

  function openExplorer() {
    if (!selectedNetwork || !address) return;
    openExplorerForAddress(selectedNetwork, address).catch((error) =>
      captureError(error, { context: 'open_address_in_explorer', network: selectedNetwork }),
    );
  }

  return {
    ...query,
    address,
    hasData: data.length > 0,
    rows: listTxsByDay(filterTxsForDisplay(data).filter((tx) => !address || involves(tx, address))),
    openExplorer,
  };
}

/**
 * Letter case is ignored, and a record without a recipient can match only by its sender.
 */
function involves({ from_address, to_address }: TxRecord, address: string): boolean {
  const own = address.toLowerCase();
  return from_address.toLowerCase() === own || to_address?.toLowerCase() === own;
}
