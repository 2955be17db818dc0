/*
 * Runs the fold of swap pieces on hand-made drafts of one wallet. The first tests expect a single
 * swap draft and check its amounts, status and choice of asset; the table at the end holds pieces
 * that must come back unfolded.
 */
import { Network, TxStatus } from '@/config/network';
import type { TxDraft } from '../sources/types';
import {
  hashOfDigit,
  ROUTER,
  STRANGER,
  TOKEN_A,
  TOKEN_B,
  tokenDraft,
  txDraft,
  WALLET,
} from '../testing/txFixtures';
import { consolidateRemoteSwapDrafts } from './consolidateRemoteSwapDrafts';

const TOKENS: Record<string, { symbol: string; decimals: number }> = {
  [TOKEN_A]: { symbol: 'AAA', decimals: 2 },
  [TOKEN_B]: { symbol: 'BBB', decimals: 0 },
};

/**
 * The wallet goes in with upper-case digits while the drafts use WALLET as it stands, so finding
 * its side must not depend on letter case.
 */
const consolidate = (nativeDrafts: TxDraft[], tokenDrafts: TxDraft[]) =>
  consolidateRemoteSwapDrafts({
    nativeDrafts,
    tokenDrafts,
    walletAddress: WALLET.toUpperCase().replace('0X', '0x'),
    network: Network.BSC,
    findTokenMeta: (contract) => TOKENS[contract],
  });

const OUT = [WALLET, ROUTER] as const;
const IN = [ROUTER, WALLET] as const;
const call = txDraft();

test('a call with one token out and another in is one swap, refunds counted', () => {
  // The 10 units that came back are set off against the 150 sent: 150 - 10 = 140, shown as 1.4
  // with two decimals.
  const pieces = [
    tokenDraft(TOKEN_A, '150', OUT),
    tokenDraft(TOKEN_A, '10', IN),
    tokenDraft(TOKEN_B, '5', IN),
  ];
  expect(consolidate([call], pieces)).toEqual([
    {
      tx_hash: call.tx_hash,
      network: Network.BSC,
      from_address: WALLET,
      to_address: ROUTER,
      value: '140',
      fee: null,
      block_timestamp: 100,
      status: TxStatus.SUCCESS,
      ext: {
        source: 'alchemy',
        direction: 'outgoing',
        blockNumber: 7,
        type: 'swap',
        transferId: 'swap',
        sourceSymbol: 'AAA',
        sourceAmount: '1.4',
        sourceTokenAddress: TOKEN_A,
        sourceIsNative: false,
        destinationSymbol: 'BBB',
        destinationAmount: '5',
        destinationTokenAddress: TOKEN_B,
        destinationIsNative: false,
      },
    },
  ]);
});

test('coins count as a side, and one failed piece fails the swap', () => {
  // The failed status is set on the call alone, and that is enough to fail the whole swap.
  const paid = txDraft({ value: '2500000000000000000', status: TxStatus.FAILED });
  const [swap] = consolidate([paid], [tokenDraft(TOKEN_B, '5', IN)]);
  expect(swap).toMatchObject({
    status: TxStatus.FAILED,
    ext: { sourceSymbol: 'BNB', sourceAmount: '2.5', sourceTokenAddress: 'NATIVE' },
  });
});

test('of several assets given, the one with the fewest units names the swap', () => {
  // The net units are -1000 and -3, and the greater of them is -3, so TOKEN_B is named although
  // more units of TOKEN_A left.
  const pieces = [
    tokenDraft(TOKEN_A, '1000', OUT),
    tokenDraft(TOKEN_B, '3', OUT),
    txDraft({ value: '9', from_address: ROUTER, to_address: WALLET }),
  ];
  const [swap] = consolidate(pieces.slice(2), pieces.slice(0, 2));
  expect(swap?.ext).toMatchObject({ sourceTokenAddress: TOKEN_B, destinationIsNative: true });
});

// In each case no single transaction has both a given and a gotten asset. '0', '1.5' and '-3'
// aren't positive whole numbers, and a transfer from the wallet to itself has no direction, so
// none of them is counted.
test.each([
  ['only sent', [tokenDraft(TOKEN_A, '5', OUT)]],
  [
    'to itself and between strangers',
    [
      tokenDraft(TOKEN_A, '5', [WALLET, WALLET]),
      tokenDraft(TOKEN_A, '5', OUT),
      tokenDraft(TOKEN_B, '5', [ROUTER, STRANGER]),
    ],
  ],
  [
    'nothing to count',
    [
      tokenDraft(TOKEN_A, '5', OUT),
      tokenDraft(TOKEN_B, '0', IN),
      tokenDraft(TOKEN_B, '1.5', IN),
      tokenDraft(TOKEN_B, '-3', IN),
    ],
  ],
  [
    'in different transactions',
    [tokenDraft(TOKEN_A, '5', OUT), tokenDraft(TOKEN_B, '5', IN, { tx_hash: hashOfDigit('2') })],
  ],
])('no swap: %s', (_why, pieces) => {
  // The call itself says nothing more than its transfers.
  expect(consolidate([call], pieces)).toEqual(pieces);
});
