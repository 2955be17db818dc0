import { useState } from 'react';
import { lookupTxForDetail } from './txDetailIndex';
import type { TxRecord } from './txRecord';

interface TxDetailQuery {
  /** Null when no list has shown the record. */
  data: TxRecord | null;
  refetch: () => void;
}

/** One record as the list showed it. It stays in sight when the lists load anew. */
export function useTxDetailQuery(id: string | undefined): TxDetailQuery {
  const [held, setHeld] = useState(() => readDetail(id));
  if (held.id !== id) setHeld(readDetail(id));
  return { data: held.data, refetch: () => setHeld(readDetail(id)) };
}

function readDetail(id: string | undefined) {
  return { id, data: id ? lookupTxForDetail(id) : null };
}
