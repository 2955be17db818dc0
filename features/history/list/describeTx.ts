/*
 * Turns a transaction record into the texts of a history row, seen from one address. Direction is
 * worked out first, and title, subtitle and amounts then depend on it and on the type stored with
 * the record. Nothing is drawn or loaded here; the translator is handed in.
 */
import { TxStatus } from '@/config/network';
import { parseUrl } from '@/config/parseUrl';
import type { TxRecord } from '@/payments/sent/txRecord';
import { formatAddress } from '@/ui/format/formatAddress';
import { formatTxListAmount } from '@/ui/format/formatAmount';
import type { Translate } from '@/ui/i18n/t';
import { formatDateTime, resolveTxTimestamp } from '@/wallet/format/recordTime';
import { resolveTxDisplayAmount } from '../txDisplay';

export interface TxAmount {
  /** With its sign. */
  text: string;
  /**
   * Empty where the symbol is not known.
   */
  symbol: string;
  /**
   * Belongs to this amount: a swap has one that goes out and one that comes in, whoever sent the
   * transaction.
   */
  isOutgoing: boolean;
}

export interface TxDescription {
  isOutgoing: boolean;
  /** One asset given, another one gotten. */
  isExchange: boolean;
  title: string;
  subtitle: string;
  /** When, and under which hash. */
  meta: string;
  amounts: readonly TxAmount[];
}

interface TxView {
  /** Whose history it is. */
  currentAddress?: string;
  /** Of the token that was moved or allowed. */
  symbol: string;
}

/** What a row says of a transaction. */
export function describeTx(tx: TxRecord, view: TxView, t: Translate): TxDescription {
  // Addresses may differ in letter case, so both sides are lower-cased. If the viewer's address is
  // missing, a record with a sender reads as incoming.
  const isOutgoing = tx.from_address.toLowerCase() === (view.currentAddress ?? '').toLowerCase();
  // Zero or less means that no time is known; the meta line then holds just the short hash,
  // without a separator.
  const time = resolveTxTimestamp(tx);
  return {
    isOutgoing,
    isExchange: tx.ext.type === 'swap' || tx.ext.type === 'cross_chain',
    ...nameTx(tx, isOutgoing, view.symbol, t),
    meta: [time > 0 ? formatDateTime(time) : '', formatAddress(tx.tx_hash)]
      .filter(Boolean)
      .join(' · '),
    amounts: listAmounts(tx, isOutgoing, view.symbol),
  };
}

/** Undefined for what is over and done. */
export function getTxStatusKey(status: TxStatus) {
  switch (status) {
    case TxStatus.FAILED:
      return 'record.statusFailed';
    case TxStatus.PENDING:
    // Nobody knows yet how it ended.
    case TxStatus.TIMEOUT:
      return 'record.statusPending';
    default:
      return undefined;
  }
}

function nameTx(
  { ext, tx_hash, from_address, to_address }: TxRecord,
  isOutgoing: boolean,
  symbol: string,
  t: Translate,
): Pick<TxDescription, 'title' | 'subtitle'> {
  switch (ext.type) {
    case 'token_transfer':
      return isOutgoing
        ? { title: t('home.send'), subtitle: `${t('web3.tx.to')} ${formatAddress(to_address)}` }
        : {
            title: t('home.receive'),
            subtitle: `${t('web3.tx.from')} ${formatAddress(from_address)}`,
          };
    case 'swap': {
      const { sourceSymbol, destinationSymbol } = ext;
      // One symbol alone would leave an arrow pointing nowhere, so the hash stands in unless both
      // are there.
      const hasBoth = sourceSymbol && destinationSymbol;
      const subtitle = hasBoth ? `${sourceSymbol} → ${destinationSymbol}` : formatAddress(tx_hash);
      return { title: t('record.swap'), subtitle };
    }
    case 'cross_chain':
      return { title: t('record.crossChain'), subtitle: formatAddress(tx_hash) };
    case 'approve':
      return {
        title: symbol ? t('record.approveToken', { symbol }) : t('record.approve'),
        subtitle: ext.dappName || formatAddress(ext.spender || to_address),
      };
    default: {
      const host = parseUrl(ext.dappUrl ?? '')?.hostname.replace(/^www\./, '');
      return {
        title: t('record.dappTransaction'),
        subtitle: host || ext.dappName || ext.method || formatAddress(to_address),
      };
    }
  }
}

function listAmounts(tx: TxRecord, isOutgoing: boolean, symbol: string): TxAmount[] {
  const { ext } = tx;
  switch (ext.type) {
    case 'token_transfer':
      return signAmount(resolveTxDisplayAmount(tx), symbol, isOutgoing);
    case 'swap':
    case 'cross_chain':
      // Signs follow the side of the exchange here, not the sender. A side without an amount adds
      // nothing to the list.
      return [
        ...signAmount(ext.sourceAmount, ext.sourceSymbol, true),
        ...signAmount(ext.destinationAmount, ext.destinationSymbol, false),
      ];
    default:
      // Approvals and other calls show no amount.
      return [];
  }
}

/**
 * Gives a list of one or none, so that callers can spread it: "2.5" going out becomes "-2.5",
 * while an amount that formats to nothing is left out.
 */
function signAmount(amount: string | undefined, symbol = '', isOutgoing: boolean): TxAmount[] {
  const text = formatTxListAmount(amount);
  return text ? [{ text: `${isOutgoing ? '-' : '+'}${text}`, symbol, isOutgoing }] : [];
}
