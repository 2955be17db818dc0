import { Text } from '@/ui/text/Text';
import type { TxRow } from '@/wallet/db/schema';

interface TxItemProps {
  tx: TxRow;
  currentAddress?: string;
  /** A token's own history need not name the token in each row. */
  variant?: 'global' | 'token';
}

/** One transaction of a list; so far only what identifies it. */
export function TxItem({ tx }: TxItemProps) {
  return (
    <Text numberOfLines={1} ellipsizeMode="middle" className="py-[12px] font-mono text-sm">
      {tx.tx_hash}
    </Text>
  );
}
