/*
 * Gives mergeLocalTxs and dropTwins small sets of rows and compares which ids remain, and in what
 * order. The helpers build the three kinds of local record that the merge treats differently: a
 * payment, a swap, and a call that a page asked for.
 */
import { TxStatus } from '@/config/network';
import type { TokenTxListFilter } from '@/payments/sent/tokenTxListCache';
import type { TxRecord } from '@/payments/sent/txRecord';
import { TOKEN_A, TOKEN_B, txRecord } from '../testing/txFixtures';
import { mergeLocalTxs } from './mergeLocalTxs';
import { dropTwins } from './txRows';

const { PENDING, FAILED } = TxStatus;

const send = (id: string, changes?: Partial<TxRecord>) =>
  txRecord(id, {
    status: PENDING,
    ext: { source: 'local_transfer', type: 'token_transfer', token: { address: TOKEN_A } },
    ...changes,
  });
/**
 * Gives a token for the coin, so it belongs in the history of both; the upper-case NATIVE has to
 * be recognised as well.
 */
const swap = (id: string, changes?: Partial<TxRecord>) =>
  txRecord(id, {
    ext: {
      source: 'local_swap',
      type: 'swap',
      sourceTokenAddress: TOKEN_A,
      sourceIsNative: false,
      destinationTokenAddress: 'NATIVE',
      destinationIsNative: true,
    },
    ...changes,
  });
/**
 * Has no local source, so its status alone decides whether it shows before a service lists it.
 */
const byPage = (id: string, status: TxStatus) =>
  txRecord(id, { status, ext: { type: 'dapp_transaction' } });
const idsOf = (rows: readonly TxRecord[]) => rows.map(({ id }) => id);

test('a swap of this device replaces what a service lists of it and takes over time and status', () => {
  // Both legs and both local swaps spell one hash in different case, and all four have to count as
  // the same transaction.
  const remoteItems = [
    txRecord('leg1', { tx_hash: '0xAB', block_timestamp: 50 }),
    txRecord('other', { tx_hash: '0xcd', block_timestamp: 40 }),
    txRecord('leg2', { tx_hash: '0xab', block_timestamp: 50 }),
  ];
  const newer = swap('newer', { tx_hash: '0xAb', status: PENDING });
  // Local records come newest first, so of two swaps with one hash the first is kept.
  const localTxs = [newer, swap('older', { tx_hash: '0xaB' })];
  const merged = mergeLocalTxs({ localTxs, remoteItems });
  expect(idsOf(merged)).toEqual(['newer', 'other']);
  // The local swap was pending and had no time; 50 and SUCCESS come from the legs that it
  // replaced.
  expect(merged[0]).toMatchObject({ block_timestamp: 50, status: TxStatus.SUCCESS });
});

test.each([
  ['a pending payment stays until a service lists it', send('l'), [], ['l']],
  ['the service knows best', send('l', { tx_hash: '0xAB' }), ['0xab'], ['0xab']],
  ['a finished payment stays as well', send('l', { status: TxStatus.SUCCESS }), [], ['l']],
  ['a finished call of a page is left to the service', byPage('l', TxStatus.SUCCESS), [], []],
  ['a failed call of a page shows', byPage('l', FAILED), [], ['l']],
])('%s', (_what, record, remote, expected) => {
  const remoteItems = remote.map((hash) => txRecord(hash));
  expect(idsOf(mergeLocalTxs({ localTxs: [record], remoteItems }))).toEqual(expected);
});

test('a payment that a service lists without its fee keeps the one that this device knows', () => {
  // The service gives no fee for the first, so the local 21 is lent to it; for b its own 6 wins
  // over the local 5; c has no local record and stays null.
  const localTxs = [send('a', { tx_hash: '0xA1', fee: '21' }), send('b', { fee: '5' })];
  const remoteItems = [txRecord('0xa1'), txRecord('b', { fee: '6' }), txRecord('c')];
  const merged = mergeLocalTxs({ localTxs, remoteItems });
  expect(merged.map(({ fee }) => fee)).toEqual(['21', '6', null]);
});

// The first case differs from the record's address in case alone. The zero address counts as the
// coin because of the flag, the one of E's by itself.
test.each([
  ['a token', { contractAddress: TOKEN_A.toUpperCase().replace('0X', '0x') }, ['swap', 'send']],
  ['another token', { contractAddress: TOKEN_B }, []],
  ['the coin', { isNative: true, contractAddress: `0x${'0'.repeat(40)}` }, ['swap']],
  ['the coin by its other address', { contractAddress: `0x${'E'.repeat(40)}` }, ['swap']],
])('the history of %s holds its own', (_what, wanted, expected) => {
  const filter: TokenTxListFilter = {
    isNative: false,
    localTokenId: 't',
    tokenSymbol: 'T',
    tokenDecimals: 18,
    ...wanted,
  };
  // The failed call would show in the full history, but it names no token and so falls out of each
  // filtered one.
  const localTxs = [send('send'), swap('swap'), byPage('call', FAILED)];
  expect(idsOf(mergeLocalTxs({ localTxs, remoteItems: [], filter }))).toEqual(expected);
});

test('rows that join others bring no transaction twice', () => {
  const folded = txRecord('folded', { tx_hash: '0x2', ext: { source: 'alchemy', type: 'swap' } });
  const rows = [
    send('sent', { tx_hash: '0xA1' }),
    swap('swapped', { tx_hash: '0xB1' }),
    folded,
    txRecord('0xa1'),
    txRecord('0xb1'),
    txRecord('piece', { tx_hash: '0x2' }),
    send('other'),
  ];
  // A payment gives way to the service's row of the same hash, while a local swap and a folded one
  // outlast the plain rows; what has no twin stays.
  expect(idsOf(dropTwins(rows))).toEqual(['swapped', 'folded', '0xa1', 'other']);
});
