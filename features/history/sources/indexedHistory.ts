/*
 * Asks the wallet-core API for one page of native or token history and turns its untyped answer
 * into the provider's page types. Both exported readers go through quickNodePage, which checks the
 * outer shape and fills in missing counts, and then map the items field by field. A failed request
 * becomes QuickNodeUnavailable, whereas an answer of the wrong shape is a plain Error, so callers
 * can tell the two apart.
 */
import { isRecord } from '@/api/isRecord';
import type { Network } from '@/config/network';
import { requestChainHistory } from './chainHistory';
import type { HistoryProviderPage, NativeQnTx, TokenQnTx } from './types';

/** The wallet-core API couldn't tell the history; an explorer may. */
export class QuickNodeUnavailable extends Error {}

interface Query {
  network: Network;
  address: string;
  page: number;
  perPage: number;
}

export async function fetchIndexedTransactions(
  query: Query,
): Promise<HistoryProviderPage<NativeQnTx>> {
  const { page } = await quickNodePage(query);
  return { ...page, items: page.items.map(readTransaction) };
}

/**
 * The contract mustn't be empty: quickNodePage takes an empty one for a request for native
 * history.
 */
export async function fetchIndexedTokenTransactions(
  query: Query,
  contract: string,
): Promise<HistoryProviderPage<TokenQnTx>> {
  const { page, token } = await quickNodePage(query, contract);
  // readText gives '' for what is missing, hence `||`: the answer's own contract wins, and the one
  // asked for is the last resort.
  const known = readText(token.contractAddress) || readText(token.address) || contract;
  return {
    ...page,
    items: page.items.map(readTokenTransfer),
    fallbackContract: known.toLowerCase(),
  };
}

async function quickNodePage({ network, ...fields }: Query, contract?: string) {
  const kind = contract ? 'token' : 'native';
  // Only the request is covered by this catch; the check below throws outside it and so keeps its
  // own error type.
  const answer = await requestChainHistory(network, { ...fields, kind, contract }).catch(
    (cause) => {
      throw new QuickNodeUnavailable('Indexed history unavailable', { cause });
    },
  );
  if (!isRecord(answer) || !Array.isArray(answer.paginatedItems)) {
    throw new Error('QuickNode history: invalid response');
  }
  const { paginatedItems: items, pageNumber, totalPages, totalItems, token } = answer;
  // A missing page number falls back to the page asked for, a missing page count to 1, which ends
  // the list after the first page, and a missing total to the number of items at hand.
  const page: HistoryProviderPage<unknown> = {
    items,
    page: readCount(pageNumber) ?? fields.page,
    totalPages: readCount(totalPages) ?? 1,
    totalItems: readCount(totalItems) ?? items.length,
  };
  return { page, token: isRecord(token) ? token : {} };
}

/** An item that lacks what a draft needs makes none, and the rest of the page stays. */
function readTransaction(item: unknown): NativeQnTx {
  const tx = isRecord(item) ? item : {};
  return {
    transactionHash: readText(tx.transactionHash),
    blockNumber: readText(tx.blockNumber),
    blockTimestamp: readText(tx.blockTimestamp),
    transactionIndex: readCount(tx.transactionIndex) ?? 0,
    fromAddress: readText(tx.fromAddress),
    toAddress: readText(tx.toAddress),
    value: readText(tx.value),
    status: readText(tx.status),
  };
}

/**
 * A missing log index stays undefined here, because 0 is the index of a real log.
 */
function readTokenTransfer(item: unknown): TokenQnTx {
  const tx = isRecord(item) ? item : {};
  return {
    transactionHash: readText(tx.transactionHash),
    blockNumber: readText(tx.blockNumber),
    timestamp: readText(tx.timestamp),
    fromAddress: readText(tx.fromAddress),
    toAddress: readText(tx.toAddress),
    logIndex: readCount(tx.logIndex),
    sentTokenContractAddress: readText(tx.sentTokenContractAddress),
    sentAmount: readText(tx.sentAmount),
    receivedTokenContractAddress: readText(tx.receivedTokenContractAddress),
    receivedAmount: readText(tx.receivedAmount),
  };
}

/**
 * Numbers are taken too, so a block number of 18 and one of '18' read the same. Anything else
 * becomes ''.
 */
function readText(value: unknown): string {
  return typeof value === 'string' || typeof value === 'number' ? String(value) : '';
}

/**
 * Nothing is converted: '3', 1.5 and null all count as missing, while 0 is kept.
 */
function readCount(value: unknown): number | undefined {
  return Number.isSafeInteger(value) ? (value as number) : undefined;
}
