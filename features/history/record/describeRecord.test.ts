import { Network } from '@/config/network';
import type { TxRecordExt } from '@/payments/sent/txRecord';
import { txRecord } from '../testing/txFixtures';
import { describeBlock, formatNetworkFee, listHeroAmounts } from './describeRecord';

test.each<[string | null, string]>([
  [null, '-'],
  ['21000000000000', '0.000021 BNB'],
  ['0.0001', '0.0001 BNB'],
])('a fee stored as %p costs %s', (fee, expected) => {
  expect(formatNetworkFee(fee, Network.BSC)).toBe(expected);
});

test.each<[TxRecordExt, boolean, string[]]>([
  [{ type: 'token_transfer', amount: '12.50' }, true, ['-12.5 X']],
  [{ type: 'token_transfer', amount: '1.23456789e-10' }, false, ['+0.000000000... X']],
  [
    {
      type: 'swap',
      sourceAmount: '1',
      sourceSymbol: 'A',
      destinationAmount: '2.0000000001',
      destinationSymbol: 'B',
    },
    true,
    ['-1 A', '+2.000000000... B'],
  ],
  [{ type: 'swap', amount: '3' }, true, ['-3 X']],
  [{ type: 'approve' }, true, []],
])('%j (outgoing: %s) shows %j', (ext, isOutgoing, expected) => {
  const amounts = listHeroAmounts(txRecord('1', { value: '0', ext }), isOutgoing, 'X');
  expect(amounts.map(({ text, symbol }) => `${text} ${symbol}`)).toEqual(expected);
});

test('the block is where the status check or the history service found it', () => {
  const blockOf = (ext: TxRecordExt) => describeBlock(txRecord('1', { ext }));
  expect(blockOf({ confirmation: { blockNumber: '7' }, blockNumber: 8 })).toBe('7');
  expect(blockOf({ blockNumber: 8 })).toBe('8');
  expect(blockOf({})).toBe('-');
});
