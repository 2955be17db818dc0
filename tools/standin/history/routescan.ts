/*
 * Answers in the shape of the Routescan API from the simulated chains' history. Transactions of an
 * address are paged by a token that tells how many older items remain, whereas token transfers go
 * through the Etherscan-like query and are paged by number. Both take their pages from the same
 * helper, newest first.
 */
import { getAddress } from 'viem';
import type { ChainTransaction, ChainTransfer } from '../chain/ChainHistory';
import type { EvmChains } from '../chain/EvmChains';
import type { Service } from '../http';
import { takeNewest } from './takeNewest';

const PATH = /^\/routescan\/v2\/network\/mainnet\/evm\/(\d+)\/(.*)$/;

/** The Routescan API, whose root is /routescan/v2/network. */
export function createRoutescan(chains: EvmChains): Service {
  return async ({ path, query }) => {
    // Another path leaves chainId undefined and goes to the next service; a fitting one with an
    // unknown rest gets 404 at the end.
    const [, chainId, rest = ''] = PATH.exec(path) ?? [];
    if (!chainId) return null;
    const address = /^address\/(\w+)\/transactions$/.exec(rest)?.[1];
    if (address) {
      const { history } = await chains.openFor(Number(chainId), [address]);
      const next = query.get('next');
      const { page, older } = takeNewest(
        await history.transactionsOf(address),
        Number(query.get('limit') ?? 25),
        next === null ? undefined : Number(next),
      );
      // The token is the count of older items, which comes back as "next". On the last page the
      // link is empty.
      const link = older > 0 ? { nextToken: String(older) } : {};
      return { status: 200, body: { items: page.map(describeTransaction), link } };
    }
    if (rest === 'etherscan/api' && query.get('action') === 'tokentx') {
      const owner = query.get('address') ?? '';
      const { history } = await chains.openFor(Number(chainId), [owner]);
      const found = await history.transfersOf(owner, query.get('contractaddress') ?? '');
      return { status: 200, body: listTransfers(found, query) };
    }
    return { status: 404, body: { error: 'Not found' } };
  };
}

/** By page number: what arrives meanwhile moves the later pages. */
function listTransfers(found: readonly ChainTransfer[], query: URLSearchParams): unknown {
  const size = Number(query.get('offset') ?? 10);
  // Counts back from the newest: of 25 transfers with 10 a page, page 3 ends at 25 - 20 = 5 and
  // holds the oldest five. Page 4 would end at -5, which slice would count from the list's end, so
  // it is raised to 0 and the page is empty.
  const end = found.length - (Number(query.get('page') ?? 1) - 1) * size;
  const result = takeNewest(found, size, Math.max(0, end)).page.map(describeTransfer);
  // An empty page has status "0" but still carries its empty list.
  if (result.length === 0) return { status: '0', message: 'No transactions found', result };
  return { status: '1', message: 'OK', result };
}

function describeTransaction(item: ChainTransaction): unknown {
  return {
    id: item.hash,
    from: getAddress(item.from),
    to: item.to && getAddress(item.to),
    blockNumber: item.block,
    index: item.index,
    timestamp: new Date(item.time * 1000).toISOString(),
    value: item.value.toString(),
    status: item.succeeded,
  };
}

/**
 * Numbers are texts here, and the time is in seconds, unlike the ISO time of the transactions
 * above.
 */
function describeTransfer(item: ChainTransfer): unknown {
  return {
    hash: item.hash,
    from: item.from,
    to: item.to,
    contractAddress: item.contract,
    blockNumber: String(item.block),
    timeStamp: String(item.time),
    value: item.value.toString(),
  };
}
