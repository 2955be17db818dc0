/*
 * Answers address queries in the shape of Blockscout's API from the history that the simulated
 * chains keep. The path gives chain, address and list; the history gives the items, a shared
 * helper cuts out a page, and a describing function shapes each item. Paths of another form give
 * null and so go to the next service.
 */
import { getAddress, type Hex } from 'viem';
import type { ChainTransaction, ChainTransfer } from '../chain/ChainHistory';
import type { EvmChains } from '../chain/EvmChains';
import type { Service } from '../http';
import { takeNewest } from './takeNewest';

const PAGE_SIZE = 50;

/** A Blockscout explorer for each chain, at /blockscout/<chain id>. */
export function createBlockscout(chains: EvmChains): Service {
  return async ({ path, query }) => {
    // Without a match the empty array leaves chainId undefined, which leads to the null below.
    const [, chainId, address = '', list] =
      /^\/blockscout\/(\d+)\/api\/v2\/addresses\/(\w+)\/([\w-]+)$/.exec(path) ?? [];
    if (!chainId) return null;
    const { history } = await chains.openFor(Number(chainId), [address]);
    const cursor = query.get('items_left');
    // Without a cursor the place stays undefined, so that the page starts at the newest item.
    const place = cursor === null ? undefined : Number(cursor);

    function reply<Item>(found: readonly Item[], describe: (item: Item) => unknown) {
      const { page, older } = takeNewest(found, PAGE_SIZE, place);
      // With 120 items the first page holds the newest 50 and gives items_left 70, the second
      // gives 20, and the third holds the last 20 and gives null, which ends the paging.
      const next = older > 0 ? { items_left: older, items_count: PAGE_SIZE } : null;
      return { status: 200, body: { items: page.map(describe), next_page_params: next } };
    }

    switch (list) {
      case 'transactions':
        return reply(await history.transactionsOf(address), describeTransaction);
      case 'token-transfers': {
        const token = query.get('token') ?? '';
        return reply(await history.transfersOf(address, token), describeTransfer);
      }
      default:
        return { status: 404, body: { message: 'Not found' } };
    }
  };
}

function describeTransaction(item: ChainTransaction): unknown {
  return {
    hash: item.hash,
    block_number: item.block,
    position: item.index,
    timestamp: timeText(item.time),
    from: party(item.from),
    to: item.to && party(item.to),
    created_contract: item.createdContract && party(item.createdContract),
    value: item.value.toString(),
    status: item.succeeded ? 'ok' : 'error',
  };
}

function describeTransfer(item: ChainTransfer): unknown {
  return {
    transaction_hash: item.hash,
    block_number: item.block,
    log_index: item.logIndex,
    timestamp: timeText(item.time),
    from: party(item.from),
    to: party(item.to),
    token: { address_hash: getAddress(item.contract), type: 'ERC-20' },
    total: { value: item.value.toString() },
  };
}

function party(address: Hex): { hash: Hex } {
  return { hash: getAddress(address) };
}

function timeText(seconds: number): string {
  // Whole seconds end in ".000Z" as an ISO text; this writes them with six decimals instead.
  return new Date(seconds * 1000).toISOString().replace('.000Z', '.000000Z');
}
