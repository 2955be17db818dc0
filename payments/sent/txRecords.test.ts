/*
 * Runs the functions that store and read transactions against the database, which is emptied
 * before each test. Rows are written through the insert functions, changed by what a status check,
 * a swap or a history service reports, and then read back. Many tests share one mixed-case hash,
 * because some functions match it exactly and others ignore letter case.
 */
import { Network, TxStatus } from '@/config/network';
import type { JsonObject } from '@/wallet/db/columns';
import { db } from '@/wallet/db/database';
import { txs } from '@/wallet/db/schema';
import { resetDatabase } from '@/wallet/db/testing/resetDatabase';
import { updateLocalSwapConfirmationByHash, upsertLocalSwapTx } from './swapTxRecords';
import {
  deleteByWalletAccountId,
  fetchById,
  fetchByTxHash,
  fetchByWalletAccountId,
  fetchRecoveryCandidateHashes,
  insertTokenTransferTx,
  insertTx,
  updateTxConfirmationByHash,
  upgradeTxRecordFromApiItem,
} from './txRecords';

beforeEach(resetDatabase);

const HASH = '0xABCD';
const sent = {
  wallet_id: 'w',
  wallet_account_id: 'a',
  tx_hash: HASH,
  network: Network.BSC,
  from_address: '0xAa',
  to_address: '0xBb',
};
/**
 * The block time of 0 counts as none, and id, status and creation time are left for the insert to
 * fill in.
 */
const row = { ...sent, value: '0', fee: '0', block_timestamp: 0, ext: {} };
const usdt = {
  id: 't',
  network: Network.BSC,
  name: 'Tether',
  address: '0x55',
  decimals: 18,
  symbol: 'USDT',
  is_native: 0,
};

test('a sent token is in the list at once, and what is known of it later reaches the row', async () => {
  // Not awaited on purpose: the update that follows must find the row even so.
  const inserting = insertTokenTransferTx({ ...sent, uiAmount: '1.5', nonce: 7, token: usdt });
  await updateTxConfirmationByHash({
    txHash: HASH,
    status: TxStatus.SUCCESS,
    fee: 21n,
    blockNumber: 9n,
  });
  // A timeout does not overwrite an end that is already known, so the success stays.
  await updateTxConfirmationByHash({ txHash: HASH, status: TxStatus.TIMEOUT });
  // This update compares hashes exactly and finds no row, so the failure is written nowhere; the
  // lookup below ignores case and does find it.
  await updateTxConfirmationByHash({ txHash: HASH.toLowerCase(), status: TxStatus.FAILED });
  expect(await fetchByTxHash(HASH.toLowerCase())).toMatchObject({
    id: await inserting,
    value: '0',
    status: TxStatus.SUCCESS,
    fee: '21',
    block_timestamp: expect.any(Number),
    ext: {
      type: 'token_transfer',
      source: 'local_transfer',
      amount: '1.5',
      token: usdt,
      nonce: 7,
      confirmation: { blockNumber: '9' },
    },
  });
});

test('rows that share a hash keep what is their own', async () => {
  await insertTx({ ...row, id: '1', fee: '5', ext: { dappUrl: 'https://one.example' } });
  await insertTx({ ...row, id: '2', ext: { confirmation: { blockNumber: '123' } } });
  // Neither a fee nor a block is given, so the first row keeps its fee of 5 and the second its
  // block 123, while both take the new status.
  await updateTxConfirmationByHash({ txHash: HASH, status: TxStatus.TIMEOUT });
  expect(await fetchById('1')).toMatchObject({
    status: TxStatus.TIMEOUT,
    fee: '5',
    ext: { dappUrl: 'https://one.example' },
  });
  expect((await fetchById('2'))?.ext).toEqual({ confirmation: { blockNumber: '123' } });
});

test('a new row gets the id and time that it lacks', async () => {
  // The blank id is trimmed to nothing and replaced by a new one; the creation time is taken from
  // the block time of 50.
  const id = await insertTx({ ...row, id: ' ', block_timestamp: 50 });
  expect(id).toMatch(/^[0-9a-f-]{36}$/);
  expect(await fetchById(id)).toMatchObject({ status: TxStatus.PENDING, created_at: 50 });
  // With a block time of 0, the creation time falls back to the present.
  const unconfirmed = await fetchById(await insertTx(row));
  expect(unconfirmed?.created_at).toBeGreaterThan(1_700_000_000);
});

const swap = {
  ...sent,
  sourceToken: { symbol: 'BNB', address: 'NATIVE', decimals: 18, isNative: true },
  destinationToken: { symbol: 'USDT', address: '0x55', decimals: 18, isNative: false },
  sourceAmount: '1',
  destinationAmount: '600',
};

// The second write differs in the hash's case and still reaches the first one's row. That row
// keeps its original hash and the source units that the second write lacks, but takes the newer
// amount of 601.
test('a swap has one record, however often and fast it is written', async () => {
  const [first, second] = await Promise.all([
    upsertLocalSwapTx({ ...swap, sourceUnits: '1000' }),
    upsertLocalSwapTx({ ...swap, tx_hash: HASH.toLowerCase(), destinationAmount: '601' }),
  ]);
  expect(second).toBe(first);
  expect(await fetchByWalletAccountId('a')).toMatchObject([
    { tx_hash: HASH, value: '1', ext: { destinationAmount: '601', sourceUnits: '1000' } },
  ]);
});

test("a swap's end is written to its own record and changes only the amounts that are known", async () => {
  // This row has the same hash but is no swap record, so it must still be pending at the end.
  await insertTx({ ...row, id: 'dapp' });
  const id = await upsertLocalSwapTx(swap);
  // No source amount is given, so 1 stays, while the received amount goes from 600 to 599. Unlike
  // the general update, this one finds the hash in another letter case.
  await updateLocalSwapConfirmationByHash({
    txHash: HASH.toLowerCase(),
    status: TxStatus.SUCCESS,
    destinationAmount: '599',
    blockNumber: 8n,
    blockTimestamp: 77,
  });
  expect(await fetchById(id)).toMatchObject({
    status: TxStatus.SUCCESS,
    value: '1',
    block_timestamp: 77,
    ext: { sourceAmount: '1', destinationAmount: '599', confirmation: { blockNumber: '8' } },
  });
  expect(await fetchById('dapp')).toMatchObject({ status: TxStatus.PENDING });
});

test('what may still wait for a block is asked for again, the newest first', async () => {
  const add = (tx_hash: string, created_at: number, status: TxStatus, ext: JsonObject = {}) =>
    insertTx({ ...row, tx_hash, created_at, status, ext });
  const inBlock = (blockNumber: string) => ({ confirmation: { blockNumber } });
  await add('0xdone', 9, TxStatus.SUCCESS);
  // A failure in block 123 is final, whereas one with block 0, or with a block that is no number
  // such as 12a, may still be open.
  await add('0xmined', 9, TxStatus.FAILED, inBlock('123'));
  // Same transaction as the pending row below, in other letter case. The two become one candidate,
  // which takes its place from the newer row and its nonce of 7 from this one, as the newer has
  // none.
  await add('0xLOST', 2, TxStatus.FAILED, { ...inBlock('0'), nonce: 7 });
  await add('0xlost', 4, TxStatus.PENDING);
  await add('0xodd', 3, TxStatus.FAILED, inBlock('12a'));
  await add('0xlate', 5, TxStatus.TIMEOUT);
  // Left out because another address sent it.
  await insertTx({ ...row, from_address: '0xcc' });
  const fromAddress = '0xaa';
  // The creation times 5, 4 and 3 give the order; the address matches in any letter case and comes
  // back in lower case.
  expect(await fetchRecoveryCandidateHashes('a', Network.BSC, '0xaA')).toEqual([
    { txHash: '0xlate', fromAddress },
    { txHash: '0xlost', fromAddress, nonce: 7 },
    { txHash: '0xodd', fromAddress },
  ]);
});

test('a history service completes a record without emptying it', async () => {
  await insertTx({ ...row, id: '1', value: '3', ext: { type: 'dapp_transaction' } });
  // The empty value and the null recipient count as unknown and are skipped, and the absent `ext`
  // leaves the stored one alone; just the fee changes.
  await upgradeTxRecordFromApiItem('1', { value: '', to_address: null, fee: '8' });
  expect(await fetchById('1')).toMatchObject({
    value: '3',
    to_address: '0xBb',
    fee: '8',
    ext: { type: 'dapp_transaction' },
  });
});

test("an account's rows go network by network, and broken fields read as absent", async () => {
  // The number 5 stands where text belongs and the text '6' where a number belongs, so reading
  // drops both, also inside the token, and keeps the symbol.
  await insertTx({ ...row, id: '1', ext: { amount: 5, token: { symbol: 'X', decimals: '6' } } });
  await insertTx({ ...row, id: '2', network: Network.ETHEREUM });
  await deleteByWalletAccountId('a', Network.ETHEREUM);
  expect((await fetchByWalletAccountId('a')).map(({ ext }) => ext)).toEqual([
    { token: { symbol: 'X' } },
  ]);
  // Without a network, the account's remaining rows go as well.
  await deleteByWalletAccountId('a');
  expect(await db.select().from(txs)).toEqual([]);
});
