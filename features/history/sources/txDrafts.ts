/*
 * Turns the items of history services into drafts of history rows, by one path for native
 * transactions and another for token transfers. Both read hash, block and time through `readPlace`
 * first and make no draft when one of them is missing. Addresses are then trimmed and lowered, and
 * the direction is judged from the wallet's side. In each draft `value` keeps the raw amount,
 * while `ext.amount` carries the text to show.
 */
import BigNumber from 'bignumber.js';
import { type Network, TxStatus } from '@/config/network';
import { NetworkConfigs } from '@/config/networkConfigs';
import { NATIVE_TOKEN_ADDRESS } from '@/wallet/format/tokenAddress';
import { normalizeAddress, resolveTxDirection } from './txDirection';
import type { NativeQnTx, TokenQnTx, TxDraft } from './types';

/** What the wallet knows of the token whose transfers were asked for. */
export interface TokenMeta {
  localTokenId?: string;
  tokenSymbol?: string;
  tokenDecimals?: number;
}

/** Null for an item without a hash, a block or a time. */
export function mapNativeQnTxToDraft(
  tx: NativeQnTx,
  network: Network,
  walletAddress: string,
): TxDraft | null {
  const place = readPlace(tx.transactionHash, tx.blockNumber, tx.blockTimestamp);
  if (!place) return null;
  const { symbol, decimals } = NetworkConfigs[network];
  const value = tx.value.trim() || '0';
  const from = normalizeAddress(tx.fromAddress);
  const to = normalizeAddress(tx.toAddress);
  // Both tests count: '1.5' is not zero but no integer either. When this is false, the spread
  // below adds nothing, and the draft has no type, amount or token.
  const hasMoved = isNonZeroAmountRaw(value) && isInteger(value);
  return {
    tx_hash: place.hash,
    network,
    from_address: from,
    to_address: to || null,
    value,
    fee: null,
    block_timestamp: place.time,
    status: mapQnStatus(tx.status),
    ext: {
      source: tx.source ?? 'quicknode',
      direction: resolveTxDirection(walletAddress, from, to),
      blockNumber: place.blockNumber,
      ...(hasMoved && {
        type: 'token_transfer',
        amount: formatTokenUiAmount(value, decimals),
        token: { symbol, address: NATIVE_TOKEN_ADDRESS },
      }),
    },
  };
}

/** Two drafts for an item that names one token sent and another one received. */
export function mapTokenQnTxToDrafts(
  tx: TokenQnTx,
  network: Network,
  walletAddress: string,
  fallbackContract: string | undefined,
  meta: TokenMeta = {},
): TxDraft[] {
  const place = readPlace(tx.transactionHash, tx.blockNumber, tx.timestamp);
  if (!place) return [];
  const wallet = normalizeAddress(walletAddress);
  const from = normalizeAddress(tx.fromAddress);
  const to = normalizeAddress(tx.toAddress);
  // An absent contract becomes '', which the choice between one and two drafts below relies on.
  const sentContract = normalizeAddress(tx.sentTokenContractAddress);
  const receivedContract = normalizeAddress(tx.receivedTokenContractAddress);

  // Shared by both outcomes below. The contract is part of `transferId` because two drafts of one
  // item have the same hash and log index: 'log:4:0xc1' and 'log:4:0xc2' keep them apart.
  const draft = (
    contract: string,
    value: string,
    sender: string,
    recipient: string,
    { localTokenId, tokenSymbol, tokenDecimals } = meta,
  ): TxDraft => ({
    tx_hash: place.hash,
    network,
    from_address: sender,
    to_address: recipient || null,
    value,
    fee: null,
    block_timestamp: place.time,
    status: TxStatus.SUCCESS,
    ext: {
      source: tx.source ?? 'quicknode',
      direction: resolveTxDirection(wallet, sender, recipient),
      blockNumber: place.blockNumber,
      type: 'token_transfer',
      transferId: `log:${tx.logIndex ?? 'none'}:${contract}`,
      amount: formatTokenUiAmount(value, tokenDecimals),
      token: {
        id: localTokenId,
        symbol: tokenSymbol,
        address: contract || undefined,
        decimals: tokenDecimals,
      },
    },
  });

  const askedContract = normalizeAddress(fallbackContract);
  // One contract, none, or the same one twice makes a single draft, and that draft stays even when
  // its amount is '0'.
  if (!sentContract || !receivedContract || sentContract === receivedContract) {
    const contract = sentContract || receivedContract || askedContract;
    return [draft(contract, resolveTokenTransferAmount(tx, wallet), from, to)];
  }
  // The caller's details belong to the contract asked for. Another token gets an explicit empty
  // object, since leaving the argument out would bring back `meta` by default and scale the amount
  // by the wrong decimals.
  const metaOf = (contract: string) => (contract === askedContract ? meta : {});
  const sentAmount = tx.sentAmount.trim();
  const receivedAmount = tx.receivedAmount?.trim() ?? '';
  const drafts: TxDraft[] = [];
  // A side without an amount makes no draft, so an item with two contracts can end in an empty
  // list.
  if (isNonZeroAmountRaw(sentAmount)) {
    // The wallet is set as sender here and as recipient of the received token below, whatever the
    // item says on that side.
    drafts.push(draft(sentContract, sentAmount, wallet, to, metaOf(sentContract)));
  }
  if (isNonZeroAmountRaw(receivedAmount)) {
    drafts.push(draft(receivedContract, receivedAmount, from, wallet, metaOf(receivedContract)));
  }
  return drafts;
}

/** In the token's smallest unit. A recipient sees what came, everyone else what was sent. */
export function resolveTokenTransferAmount(tx: TokenQnTx, walletAddress: string): string {
  const sent = tx.sentAmount.trim();
  const received = tx.receivedAmount?.trim() ?? '';
  const isRecipient = normalizeAddress(walletAddress) === normalizeAddress(tx.toAddress);
  // The other amount is the fallback: a recipient with sent '5' and nothing received still gets
  // '5'.
  const candidates = isRecipient ? [received, sent] : [sent, received];
  return candidates.find(isNonZeroAmountRaw) ?? '0';
}

function readPlace(transactionHash: string, block: string, timestamp: string) {
  const hash = normalizeAddress(transactionHash);
  const blockNumber = Number.parseInt(block, 10);
  const time = Math.floor(Date.parse(timestamp) / 1000);
  // The tests are for NaN, not for falsy values, because block 0 and time 0 are valid places.
  if (!hash || Number.isNaN(blockNumber) || Number.isNaN(time)) return null;
  return { hash, blockNumber, time };
}

/**
 * Letter case does not matter, and any word other than these two counts as success.
 */
function mapQnStatus(status: string): TxStatus {
  switch (status.toLowerCase()) {
    case 'failed':
      return TxStatus.FAILED;
    case 'pending':
      return TxStatus.PENDING;
    default:
      return TxStatus.SUCCESS;
  }
}

function isNonZeroAmountRaw(amount: string): boolean {
  // Compares text, not numbers, so callers trim first; '0x0' counts as non-zero here.
  return amount !== '' && amount !== '0';
}

function isInteger(amount: string): boolean {
  return /^(?:-?\d+|0x[0-9a-f]+)$/i.test(amount);
}

/** Without the token's decimals, or for a text that is no integer, the raw amount is all there is. */
function formatTokenUiAmount(amount: string, decimals: number | undefined): string {
  if (decimals === undefined || !isInteger(amount)) return amount;
  // `toFixed` keeps small amounts out of exponent notation: 1 with 18 decimals is
  // '0.000000000000000001', not '1e-18'.
  return new BigNumber(amount).shiftedBy(-decimals).toFixed();
}
