/*
 * Runs confirmTransfer against a test chain and in-memory style platform stores that are reset
 * before each test. The HTTP handler stands between the wallet code and the chain: it counts
 * broadcasts, and one test swaps it to change what the node reports. The send helper pays 0.5 ETH
 * from the stored account, so a test has to create a wallet first. The last test checks the list
 * of recent recipients alone.
 */
import { Network, TxStatus, WalletType } from '@/config/network';
import { resetHttp, setHttpHandler } from '@/platform/http/http.node';
import { resetKeyValue } from '@/platform/key-value/keyValue.node';
import { resetSecureStore } from '@/platform/secure-store/secureStore.node';
import { resetSqlite } from '@/platform/sqlite/sqlite.node';
import { db } from '@/wallet/db/database';
import { type TokenRow, txs, walletAccounts } from '@/wallet/db/schema';
import { resetDatabase } from '@/wallet/db/testing/resetDatabase';
import { RECIPIENT, SENDER, startTestChain, type TestChain } from '@/wallet/evm/testing/testChain';
import { withEvmSendLock } from '@/wallet/evm/withEvmSendLock';
import { createWallet } from '@/wallet/vault/createWallet';
import { createWalletV2 } from '@/wallet/vault/createWalletV2';
import type { ConfirmedTransfer } from './confirmedTransfer';
import { confirmTransfer } from './confirmTransfer';
import { useRecentAddressStore } from './recentAddressStore';

const { privateKey } = SENDER;
const network = Network.ETHEREUM;
const wallet = { name: 'K', walletType: WalletType.PRIVATE_KEY, privateKey } as const;

let chain: TestChain;
let broadcasts: number;
const enqueueTask = jest.fn();
const onBeforeSubmit = jest.fn();

beforeEach(async () => {
  resetHttp();
  resetKeyValue();
  resetSecureStore();
  await resetDatabase();
  useRecentAddressStore.setState({ items: {} });
  // mockReset also removes implementations, so a mock that throws in one test doesn't reach the
  // next.
  enqueueTask.mockReset();
  onBeforeSubmit.mockReset();
  broadcasts = 0;
  chain = await startTestChain(network);
  // Counts the request before the chain answers, so a broadcast that the node refuses counts too.
  setHttpHandler((_url, init) => {
    const body = String(init.body);
    if (body.includes('eth_sendRawTransaction')) broadcasts += 1;
    return chain.handle(body);
  });
});

async function send(password: string) {
  const [fromAccount] = await db.select().from(walletAccounts);
  if (!fromAccount) throw new Error('no account');
  const transfer: ConfirmedTransfer = {
    fromAccount,
    network,
    transferToken: { id: 't', network, symbol: 'ETH', decimals: 18, is_native: 1 } as TokenRow,
    toAddress: RECIPIENT,
    sendAmount: '0.5',
    estimatedGas: 21_000n,
    feeResult: { level: 'fast', costStr: '' },
    securityReqId: null,
  };
  return confirmTransfer(transfer, { password }, { onBeforeSubmit, enqueueTask });
}

// Both ways of creating a wallet share the secret 123456, so one body covers them. The wrong
// secret comes first and must leave no broadcast behind; the right one then pays with nonce 0, the
// sender's first.
test.each([
  ['passcode', () => createWalletV2({ ...wallet, security: { type: 'pin', pin: '123456' } })],
  ['password of an older wallet', () => createWallet({ ...wallet, password: '123456' })],
])('only the right %s pays, and the payment is written down', async (_, create) => {
  await create();
  expect(await send('654321')).toEqual({ kind: 'invalid_password' });
  expect(onBeforeSubmit).not.toHaveBeenCalled();
  expect(broadcasts).toBe(0);

  const result = await send('123456');
  expect(result).toEqual({ kind: 'submitted', txHash: expect.stringMatching(/^0x[0-9a-f]{64}$/) });
  // The check for the key narrows the union, as only a submitted result has a hash.
  const txHash = 'txHash' in result && result.txHash;
  expect(await db.select().from(txs)).toMatchObject([
    {
      tx_hash: txHash,
      status: TxStatus.PENDING,
      value: '0.5',
      to_address: RECIPIENT,
      ext: { nonce: 0 },
    },
  ]);
  expect(useRecentAddressStore.getState().items).toEqual({ [network]: [RECIPIENT] });
  expect(enqueueTask).toHaveBeenCalledWith(
    'checkTxStatus',
    expect.objectContaining({ txHash, network }),
    'low',
  );
});

describe('with a wallet', () => {
  beforeEach(() => createWalletV2({ ...wallet, security: { type: 'pin', pin: '1' } }));

  test('a payment stays one when all that follows it fails', async () => {
    // The reset runs when the key is already open and the transfer not yet sent. The work after
    // the hash then meets the reset database and a task queue that throws, and the result must
    // still be submitted.
    onBeforeSubmit.mockImplementation(resetSqlite);
    enqueueTask.mockImplementation(() => {
      throw new Error('full');
    });
    expect(await send('1')).toMatchObject({ kind: 'submitted' });
    expect(useRecentAddressStore.getState().items).toEqual({ [network]: [RECIPIENT] });
  });

  test('a second payment doesn’t take the place of one that the node holds and doesn’t count', async () => {
    // Without automine the first payment stays unmined, and the handler below makes the node count
    // mined transactions only. Both sends are thus told the same count, and the second must still
    // take the next nonce.
    await chain.request('evm_setAutomine', false);
    setHttpHandler((_url, init) =>
      chain.handle(String(init.body).replace('"pending"', '"latest"')),
    );
    await send('1');
    await send('1');
    await chain.request('evm_mine');
    // This is 10^18 wei, twice 0.5 ETH. Had the second payment replaced the first, only half of it
    // would have arrived.
    expect(await chain.request('eth_getBalance', RECIPIENT, 'latest')).toBe('0xde0b6b3a7640000');
  });

  test('nothing is signed once the sender was stopped, or while another one uses the nonce', async () => {
    // Applies to the first send only; the second gets past this step and is turned away by the
    // lock held around it.
    onBeforeSubmit.mockImplementationOnce(() => {
      throw new Error('stop');
    });
    await expect(send('1')).rejects.toThrow('stop');
    await withEvmSendLock({ address: SENDER.address, network }, () =>
      expect(send('1')).rejects.toThrow('RECOVERY_SEND_BUSY'),
    );
    expect(broadcasts).toBe(0);
    expect(enqueueTask).not.toHaveBeenCalled();
  });
});

test('the ten latest recipients of a network are kept, the newest first', () => {
  const { addAddress, deleteAddress } = useRecentAddressStore.getState();
  // Twelve additions leave 0x11 down to 0x2. Adding 0x5 again moves it to the front without a
  // duplicate, the TRON entry goes to its own list, and deleting 0x11 leaves nine.
  for (let i = 0; i < 12; i += 1) addAddress(network, `0x${i}`);
  addAddress(network, '0x5');
  addAddress(Network.TRON, 'T');
  deleteAddress(network, '0x11');
  const list = useRecentAddressStore.getState().items[network];
  expect(list).toEqual(['5', '10', '9', '8', '7', '6', '4', '3', '2'].map((i) => `0x${i}`));
});
