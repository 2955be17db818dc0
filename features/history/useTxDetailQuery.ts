import { useState } from 'react';
import { lookupTxForDetail } from '@/payments/sent/txDetailIndex';
import type { TxRecord } from '@/payments/sent/txRecord';
import { useSelectedAccount } from '@/wallet/session/useSelectedAccount';
import { useTxListByAccountQuery } from './useTxListByAccountQuery';

interface TxDetailQuery {
  /** Null while it loads, and when the newest page of the history doesn't have it. */
  data: TxRecord | null;
  loading: boolean;
  error: Error | null;
  refetch: () => void;
}

/**
 * One record as the list showed it. It stays in sight when the lists load anew. Where no list has
 * shown it, as after a reload of its page, it comes from the selected account's history.
 */
export function useTxDetailQuery(id: string | undefined): TxDetailQuery {
  const [held, setHeld] = useState(() => readDetail(id));
  const { selectedAccount, selectedNetwork } = useSelectedAccount();
  const account = held.data ? undefined : selectedAccount;
  const history = useTxListByAccountQuery(account, selectedNetwork);
  const found = held.data ? undefined : history.data.find((tx) => tx.id === id);
  if (held.id !== id) setHeld(readDetail(id));
  else if (found) setHeld({ id, data: found });
  return {
    data: held.data,
    loading: !held.data && history.loading,
    error: held.data ? null : history.error,
    refetch: () => {
      if (held.data) setHeld(readDetail(id));
      else void history.refetch();
    },
  };
}

function readDetail(id: string | undefined) {
  return { id, data: id ? lookupTxForDetail(id) : null };
}
