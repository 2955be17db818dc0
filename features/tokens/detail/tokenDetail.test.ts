import { Network } from '@/config/network';
import { BSC_CORE_MARKET } from '@/wallet/cache/bscCoreMarket';
import type { TxRow } from '@/wallet/db/schema';
import { tokenRow } from '../testing/openWalletWithTokens';
import { groupTxsByDay, hasTokenDetailQuote, shouldShowTokenDetailSwapEntry } from './tokenDetail';

const COIN = `0x${'Ab'.repeat(20)}`;
const { marudo, qorlx } = BSC_CORE_MARKET;

test.each([
  [Network.BSC, COIN, true],
  [Network.BSC, marudo, true],
  [Network.BSC_TESTNET, marudo, false],
  [Network.BSC, qorlx, false],
  [Network.TRON, COIN, false],
])('%s %s can be swapped: %s', (network, address, isSwappable) => {
  expect(shouldShowTokenDetailSwapEntry({ network, address })).toBe(isSwappable);
});

test('only a core token without a verified price has no value', () => {
  expect(hasTokenDetailQuote(tokenRow({ id: 'coin' }))).toBe(true);
  expect(hasTokenDetailQuote(tokenRow({ id: 'q', address: qorlx }))).toBe(false);
});

test('the history runs from the latest day down and keeps the order within a day', () => {
  const at = (id: string, day: number, hour: number) =>
    ({ id, created_at: new Date(2026, 0, day, hour).getTime() / 1000 }) as TxRow;
  const groups = groupTxsByDay([at('a', 9, 12), at('b', 10, 3), at('c', 10, 8), at('d', 9, 1)]);
  expect(groups.map(([, txs]) => txs.map(({ id }) => id))).toEqual([
    ['b', 'c'],
    ['a', 'd'],
  ]);
});
