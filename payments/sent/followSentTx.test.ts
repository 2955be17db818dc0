/*
 * Runs followSentTx against a real test database, once with a payment on a test chain and
 * otherwise with a replaced chain verdict. The tests check the places where an outcome shows: the
 * history row, the list revision, the toasts and the cached balance. Since database, HTTP handler,
 * toast and wallet cache are shared between the tests, each test starts with them set anew.
 */
import { Network, TxStatus } from '@/config/network';
import { resetHttp, setHttpHandler } from '@/platform/http/http.node';
import { getToasts, hideToast } from '@/ui/toast/toasts';
import { useWalletCacheStore } from '@/wallet/cache/walletCacheStore';
import type { TokenRow, WalletTokenRow } from '@/wallet/db/schema';
import { resetDatabase } from '@/wallet/db/testing/resetDatabase';
import { sendEvmTransaction } from '@/wallet/evm/sendTransaction';
import { RECIPIENT, SENDER, startTestChain } from '@/wallet/evm/testing/testChain';
import { withEvmSendLock } from '@/wallet/evm/withEvmSendLock';
import { accountRow } from '@/wallet/session/testing/rows';
import * as confirmation from './confirmSentTx';
import { followSentTx } from './followSentTx';
import { getTxListRevision } from './txListInvalidation';
import { fetchByTxHash, insertTx } from './txRecords';

const coin = {
  id: 'bnb',
  network: Network.BSC,
  address: 'NATIVE',
  is_native: 1,
  decimals: 18,
} as TokenRow;
const sender = accountRow('w', 'a', { address: SENDER.address });
const transferToast = { successMessage: 'Paid', failureMessage: 'Not paid' };

beforeEach(async () => {
  await resetDatabase();
  resetHttp();
  hideToast();
  // The 5 is a marker rather than the chain's balance, so that any refresh can be seen to replace
  // it.
  const holding = { wallet_account_id: 'a', token_id: 'bnb', ui_balance: '5' } as WalletTokenRow;
  useWalletCacheStore.setState({
    walletAccounts: [sender],
    tokens: [coin],
    walletTokens: [holding],
  });
});

afterEach(() => jest.restoreAllMocks());

const addRow = (tx_hash: string, network: Network) =>
  insertTx({
    wallet_id: 'w',
    wallet_account_id: 'a',
    tx_hash,
    network,
    from_address: SENDER.address,
    to_address: RECIPIENT,
    value: '1',
    fee: '0',
    block_timestamp: 0,
    ext: {},
  });

/**
 * The cache holds a single holding, so the first entry is the sender's coin.
 */
const shownBalance = () => useWalletCacheStore.getState().walletTokens[0]?.ui_balance;

test('a payment that is in a block shows in the list, in the balance and in a message', async () => {
  const chain = await startTestChain(Network.BSC);
  setHttpHandler((_url, init) => chain.handle(String(init.body)));
  // The send needs the turn that the lock hands out. The lock is free again before the payment is
  // followed.
  const { hash: txHash } = await withEvmSendLock(
    { address: SENDER.address, network: Network.BSC },
    (turn) =>
      sendEvmTransaction({
        privateKey: SENDER.privateKey,
        network: Network.BSC,
        turn,
        to: RECIPIENT,
        value: 10n ** 18n,
      }),
  );
  // Without this row there would be nothing to update, and the balance refresh couldn't tell which
  // account paid.
  await addRow(txHash, Network.BSC);
  const revision = getTxListRevision();

  await followSentTx({ txHash, network: Network.BSC, transferToast });
  expect(await fetchByTxHash(txHash)).toMatchObject({
    status: TxStatus.SUCCESS,
    fee: expect.stringMatching(/^[1-9]/),
    ext: { confirmation: { blockNumber: '1' } },
  });
  // One outcome invalidates the lists exactly once.
  expect(getTxListRevision()).toBe(revision + 1);
  expect(getToasts()).toMatchObject([{ action: 'success', title: 'Paid' }]);
  // The refresh isn't awaited by followSentTx, so the new balance may come after it has returned.
  while (shownBalance() === '5') await new Promise((resolve) => setTimeout(resolve, 10));
  expect(shownBalance()).toMatch(/^998\.9/);
});

// Only a failure speaks up here. A time-out is stored but stays silent, and no verdict at all
// leaves the row pending.
test.each([
  [{ status: TxStatus.FAILED }, TxStatus.FAILED, ['Not paid']],
  [{ status: TxStatus.TIMEOUT }, TxStatus.TIMEOUT, []],
  [undefined, TxStatus.PENDING, []],
])('of %j the row says %s and the user hears %j', async (outcome, stored, toasts) => {
  // Only the chain's verdict is replaced; storing and telling the user run as usual.
  jest.spyOn(confirmation, 'confirmSentTx').mockResolvedValue(outcome);
  await addRow('t1', Network.TRON);
  await followSentTx({ txHash: 't1', network: Network.TRON, transferToast });
  expect((await fetchByTxHash('t1'))?.status).toBe(stored);
  expect(getToasts().map(({ title }) => title)).toEqual(toasts);
});

test('while the node is out of reach the payment stays pending', async () => {
  jest.spyOn(confirmation, 'confirmSentTx').mockRejectedValue(new Error('offline'));
  await addRow('0x1', Network.BSC);
  const payload = { txHash: '0x1', network: Network.BSC, transferToast };
  // The error reaches the caller, and since it comes before the row update, neither status nor
  // toast changes.
  await expect(followSentTx(payload)).rejects.toThrow('offline');
  expect((await fetchByTxHash('0x1'))?.status).toBe(TxStatus.PENDING);
  expect(getToasts()).toEqual([]);
});
