import type { ChainTransaction, ChainTransfer } from '../chain/ChainHistory';
import type { EvmChains } from '../chain/EvmChains';
import { takeNewest } from '../history/takeNewest';
import { isRecord, parseJson, type StandinRequest } from '../http';
import { invalidRequest } from './envelope';

type Query = {
  chainId: number;
  address: string;
  contract: string;
  page: number;
  perPage: number;
  direction: unknown;
  cursor: unknown;
};

/**
 * An address's past on a chain: one direction's transfers with a key to the next page when a
 * direction is asked for, else numbered pages of transactions or of one token's transfers.
 */
export async function answerHistoryPage(
  chains: EvmChains,
  request: StandinRequest,
): Promise<unknown> {
  const query = readQuery(parseJson(request.body));
  const { address, contract } = query;
  const { history } = await chains.openFor(query.chainId, [address]);
  if (contract) {
    const transfers = await history.transfersOf(address, contract);
    return query.direction
      ? listDirection(transfers, query, describeTokenTransfer)
      : { ...listPage(transfers, query, describeToken), token: { contractAddress: contract } };
  }
  const transactions = await history.transactionsOf(address);
  if (!query.direction) return listPage(transactions, query, describeTransaction);
  const moved = transactions.filter(({ succeeded }) => succeeded);
  return listDirection(moved, query, describeNativeTransfer);
}

function readQuery(body: unknown): Query {
  if (!isRecord(body)) throw invalidRequest('Query is missing');
  const { address, contract = '', kind, direction, cursor } = body;
  const [chainId, page, perPage] = [body.chainId, body.page, body.perPage].map(Number);
  if (typeof address !== 'string' || typeof contract !== 'string') {
    throw invalidRequest('Address or contract is no text');
  }
  if (!chainId || !page || !perPage) throw invalidRequest('Chain or page is missing');
  if ((kind === 'token') !== Boolean(contract)) throw invalidRequest('Kind and contract differ');
  return { chainId, address, contract, page, perPage, direction, cursor };
}

function listDirection<Item extends ChainTransaction | ChainTransfer>(
  found: readonly Item[],
  { address, direction, perPage, cursor }: Query,
  describe: (item: Item) => unknown,
): unknown {
  const side = direction === 'fromAddress' ? 'from' : 'to';
  const items = found.filter((item) => item[side] === address.toLowerCase());
  const place = typeof cursor === 'string' ? Number(cursor) : undefined;
  const { page, older } = takeNewest(items, perPage, place);
  return { transfers: page.map(describe), ...(older > 0 && { pageKey: String(older) }) };
}

function listPage<Item>(
  found: readonly Item[],
  { page, perPage }: Query,
  describe: (item: Item) => unknown,
) {
  const end = Math.max(0, found.length - (page - 1) * perPage);
  return {
    paginatedItems: takeNewest(found, perPage, end).page.map(describe),
    pageNumber: page,
    totalPages: Math.max(1, Math.ceil(found.length / perPage)),
    totalItems: found.length,
  };
}

function describeNativeTransfer(item: ChainTransaction): unknown {
  return {
    ...describeMove(item),
    category: 'external',
    rawContract: { address: null, value: hex(item.value) },
  };
}

function describeTokenTransfer(item: ChainTransfer): unknown {
  return {
    ...describeMove(item),
    category: 'erc20',
    rawContract: { address: item.contract, value: hex(item.value) },
    uniqueId: `${item.hash}:log:${item.logIndex}`,
  };
}

function describeMove({ hash, from, to, block, time }: ChainTransaction | ChainTransfer) {
  return { hash, from, to, blockNum: hex(block), metadata: { blockTimestamp: timeText(time) } };
}

function describeTransaction(item: ChainTransaction): unknown {
  return {
    transactionHash: item.hash,
    blockNumber: String(item.block),
    blockTimestamp: timeText(item.time),
    transactionIndex: item.index,
    fromAddress: item.from,
    toAddress: item.to ?? '',
    value: item.value.toString(),
    status: item.succeeded ? 'success' : 'failed',
  };
}

function describeToken(item: ChainTransfer): unknown {
  return {
    transactionHash: item.hash,
    blockNumber: String(item.block),
    timestamp: timeText(item.time),
    fromAddress: item.from,
    toAddress: item.to,
    logIndex: item.logIndex,
    sentTokenContractAddress: item.contract,
    sentAmount: item.value.toString(),
    type: 'ERC20',
  };
}

function hex(value: bigint | number): string {
  return `0x${value.toString(16)}`;
}

function timeText(seconds: number): string {
  return new Date(seconds * 1000).toISOString();
}
