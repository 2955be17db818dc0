import BigNumber from 'bignumber.js';
import { type Network, TxStatus } from '@/config/network';
import { NetworkConfigs } from '@/config/networkConfigs';
import type { TxRecord } from '@/payments/sent/txRecord';
import { formatTxDetailAmount, truncateTxHeroAmount } from '@/ui/format/formatAmount';
import type { Translate } from '@/ui/i18n/t';
import type { TxAmount } from '../list/describeTx';
import { resolveTxDisplayAmount } from '../txDisplay';

/** The large amounts above the details: both sides of an exchange, else what was moved. */
export function listHeroAmounts(tx: TxRecord, isOutgoing: boolean, symbol: string): TxAmount[] {
  const { type, sourceAmount, destinationAmount, sourceSymbol, destinationSymbol } = tx.ext;
  const sides =
    type === 'swap' || type === 'cross_chain'
      ? [
          ...signHeroAmount(sourceAmount, sourceSymbol, true),
          ...signHeroAmount(destinationAmount, destinationSymbol, false),
        ]
      : [];
  return sides.length > 0 ? sides : signHeroAmount(resolveTxDisplayAmount(tx), symbol, isOutgoing);
}

function signHeroAmount(amount: string | undefined, symbol = '', isOutgoing: boolean): TxAmount[] {
  const plain = formatTxDetailAmount(amount);
  if (!plain) return [];
  return [{ text: truncateTxHeroAmount(`${isOutgoing ? '-' : '+'}${plain}`), symbol, isOutgoing }];
}

export function getStatusLabel(status: TxStatus, t: Translate): string {
  switch (status) {
    case TxStatus.SUCCESS:
      return t('record.statusConfirmed');
    case TxStatus.PENDING:
      return t('record.statusPending');
    case TxStatus.FAILED:
      return t('record.statusFailed');
    default:
      return t('record.statusOrphaned');
  }
}

/** Fees are stored in the smallest unit of the coin; some services tell whole coins. */
export function formatNetworkFee(fee: string | null, network: Network): string {
  if (!fee) return '-';
  const { decimals, symbol } = NetworkConfigs[network];
  const coins = /^[0-9]+$/.test(fee) ? new BigNumber(fee).shiftedBy(-decimals).toFixed() : fee;
  return `${coins} ${symbol}`;
}

export function describeBlock({ ext }: TxRecord): string {
  return String(ext.confirmation?.blockNumber ?? ext.blockNumber ?? '-');
}
