/*
 * Checks which token and amount a stored record shows, and which records the list leaves out. The
 * catalogue holds a coin and a token on one network plus a coin on another, so that lookups by
 * contract, id and symbol can be told apart and a match on the wrong network would show.
 */
import { Network } from '@/config/network';
import type { TxRecord, TxRecordExt, TxRecordToken } from '@/payments/sent/txRecord';
import type { TokenRow } from '@/wallet/db/schema';
import { filterTxsForDisplay } from './filterTxsForDisplay';
import { resolveTxDisplayAmount, resolveTxTokenDisplay } from './txDisplay';

const USDT = `0x${'a'.repeat(40)}`;
/**
 * Missing from the catalogue. A record that pairs it with the symbol USDT must keep this address
 * and not be shown as Tether.
 */
const FAKE = `0x${'b'.repeat(40)}`;
const network = Network.BSC;
const tokens = [
  { id: 'coin', network, symbol: 'BNB', name: 'Binance Coin', address: 'NATIVE', is_native: 1 },
  { id: 'usdt', network, symbol: 'USDT', name: 'Tether', address: USDT, is_native: 0 },
  {
    id: 'eth',
    network: Network.ETHEREUM,
    symbol: 'ETH',
    name: '',
    address: 'NATIVE',
    is_native: 1,
  },
] as TokenRow[];

const tether = { symbol: 'USDT', name: 'Tether', address: USDT };
const bnb = { symbol: 'BNB', name: 'Binance Coin', address: 'NATIVE' };
const nothing = { symbol: '', name: '', address: 'NATIVE' };

// The first case raises the hex letters but restores the small 'x', so only letter case differs
// from the known contract. The last two differ in type alone: a transfer without a token stays
// nameless, while another record falls back to the network's coin.
test.each<[string, TxRecordToken | undefined, string | undefined, typeof tether]>([
  ['a known contract', { address: USDT.toUpperCase().replace('X', 'x') }, 'token_transfer', tether],
  ['a known symbol alone', { symbol: ' usdt ' }, 'token_transfer', tether],
  ['a known id', { id: 'usdt' }, undefined, tether],
  [
    "another token's symbol",
    { symbol: 'USDT', address: FAKE },
    'token_transfer',
    { symbol: 'USDT', name: 'USDT', address: FAKE },
  ],
  [
    "another network's symbol",
    { symbol: 'ETH' },
    undefined,
    { symbol: 'ETH', name: 'ETH', address: 'NATIVE' },
  ],
  ['the coin', { address: 'NATIVE' }, 'token_transfer', bnb],
  ['no token at all in a transfer', undefined, 'token_transfer', nothing],
  ['no token at all elsewhere', undefined, 'dapp_transaction', bnb],
])('the token of a record with %s', (_case, extToken, txType, expected) => {
  expect(resolveTxTokenDisplay({ network, extToken, tokens, txType })).toEqual(expected);
});

// Decimals of 1.5 are no integer, so the coin's 18 apply and the result is '1'. The dapp and local
// swap values are whole coins already and stay '1' unscaled, and '0x12' is not decimal text, so it
// comes back as it is.
test.each<[TxRecordExt, string, string]>([
  [{ amount: ' 12.5 ' }, '7', '12.5'],
  [{}, '1500000000000000000', '1.5'],
  [{ token: { decimals: 6 } }, '2500000', '2.5'],
  [{ token: { decimals: 1.5 } }, '1000000000000000000', '1'],
  [{ type: 'dapp_transaction' }, '1', '1'],
  [{ source: 'local_swap' }, '1', '1'],
  [{}, '0', ''],
  [{}, '0x12', '0x12'],
])('the amount of %j with the value %s is "%s"', (ext, value, expected) => {
  expect(resolveTxDisplayAmount({ ext, value, network })).toBe(expected);
});

test('dust in USDT is left out, and nothing else', () => {
  const record = (symbol: string, amount: string, type = 'token_transfer') =>
    ({ network, value: '0', ext: { type, amount, token: { symbol } } }) as TxRecord;
  // Each of these misses one condition for dust: 0.01 is not below the limit, USDC is another
  // symbol, a swap is not a transfer, and 'many' is no number.
  const kept = [
    record('USDT', '0.01'),
    record('USDC', '0.001'),
    record('USDT', '0.001', 'swap'),
    record('USDT', 'many'),
  ];
  const dust = [record(' usdt ', '0.0099'), record('USDT', '')];
  expect(filterTxsForDisplay([...dust, ...kept])).toEqual(kept);
});
