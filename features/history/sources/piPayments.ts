/*
 * Turns one Horizon operation into a transaction draft, or into null when it can't be shown.
 * resolvePiPayment first brings the two kinds of operation that pay somebody to one shape, and
 * mapPiPaymentToTxDraft then checks that shape and adds hash, time, status and direction. Text
 * goes through readText, which makes '' of anything missing, so one test for emptiness covers
 * absent and malformed fields.
 */
import { type Network, TxStatus } from '@/config/network';
import { NATIVE_TOKEN_ADDRESS } from '@/wallet/format/tokenAddress';
import { isDateText } from './fieldChecks';
import { resolveTxDirection } from './txDirection';
import type { TxDraft } from './types';

type Operation = Readonly<Record<string, unknown>>;

const DECIMALS = 7;

/** Nothing for operations that pay nobody, and for those that tell too little. */
export function mapPiPaymentToTxDraft(
  operation: Operation,
  network: Network,
  walletAddress: string,
): TxDraft | null {
  const payment = resolvePiPayment(operation);
  const hash = readText(operation.transaction_hash).toLowerCase();
  // Only an explicit false marks the payment as failed; without the flag it counts as successful.
  const { created_at: time, transaction_successful: isSuccessful } = operation;
  if (!payment?.from || !payment.to || !hash || !isDateText(time)) return null;
  const { from, to, amount, address, symbol } = payment;
  // Takes plain decimals such as '20' or '1.5000000' and refuses '', '-1', '.5' and '1e5'.
  if (!/^\d+(\.\d+)?$/.test(amount)) return null;
  // Serves as the transfer's id when the operation has none, ahead of the hash, which several
  // payments of one transaction share.
  const pagingToken = readText(operation.paging_token);
  return {
    tx_hash: hash,
    network,
    from_address: from,
    to_address: to,
    value: amount,
    fee: null,
    block_timestamp: Math.floor(Date.parse(time) / 1000),
    status: isSuccessful === false ? TxStatus.FAILED : TxStatus.SUCCESS,
    ext: {
      source: 'pi-horizon',
      direction: resolveTxDirection(walletAddress, from, to),
      type: 'token_transfer',
      transferId: `pi:${readText(operation.id) || pagingToken || hash}`,
      amount,
      operationType: operation.type,
      pagingToken,
      token: { symbol, address, decimals: DECIMALS },
    },
  };
}

/**
 * The first funding of an account is a different operation from a payment: its starting balance is
 * the amount, and it is in the native coin.
 */
function resolvePiPayment(operation: Operation) {
  if (operation.type === 'create_account') {
    return {
      from: readText(operation.funder),
      to: readText(operation.account),
      amount: readText(operation.starting_balance),
      address: NATIVE_TOKEN_ADDRESS,
      symbol: 'PI',
    };
  }
  if (operation.type !== 'payment') return null;
  const code = readText(operation.asset_code);
  const issuer = readText(operation.asset_issuer);
  const isNative = operation.asset_type === 'native';
  // An issued asset is addressed by code and issuer together, as in 'ABC:GISSUER', since different
  // issuers can use the same code.
  return {
    from: readText(operation.from),
    to: readText(operation.to),
    amount: readText(operation.amount),
    address: isNative || !code || !issuer ? NATIVE_TOKEN_ADDRESS : `${code}:${issuer}`,
    symbol: isNative ? 'PI' : code,
  };
}

export function readText(value: unknown): string {
  return typeof value === 'string' ? value.trim() : '';
}
