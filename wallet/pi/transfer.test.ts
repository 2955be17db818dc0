/*
 * Runs Pi payments end to end against a simulated Horizon server: the HTTP handler passes requests
 * through answerFetch to server.handle, so signing, submission and confirmation run as in the app.
 * The addresses are derived once; the request log and the server are renewed before each test,
 * which lets a test change faults, memo rules or the handler freely. The sender starts with 100 Pi
 * and the friend with 2, while the stranger has no account and serves as asset issuer and
 * unreachable recipient.
 */
import { Network, TxStatus } from '@/config/network';
import { httpRequests, resetHttp, setHttpHandler } from '@/platform/http/http.node';
import { createHorizonServer } from '../../tools/standin/services/horizon/createHorizonServer';
import { answerFetch } from '../../tools/standin/services/tron/answerFetch';
import { getPiAssetBalance, getPiBalance, isPiAccountActivated } from './balance';
import { confirmPiTxInfo } from './confirmation';
import { estimatePiMinimumReserveStroops, estimatePiTransferFee, formatPiFeeCost } from './fees';
import { privateKeyToPiAddress } from './keys';
import { encodeStrKey } from './strKey';
import { transferPi, transferPiAsset } from './transfer';

/**
 * One Pi in stroops. With seven decimals, 10.5 Pi is 105_000_000n.
 */
const PI = 10_000_000n;
/**
 * A seed of 32 equal bytes, so each number gives its own account and the same one in every run.
 */
const secretKey = (byte: number) => encodeStrKey('secretSeed', new Uint8Array(32).fill(byte));
const KEY = secretKey(1);
/**
 * Equal to the fee that the server's statistics lead to. The transfer refuses a higher fee only,
 * so equality passes.
 */
const approvedFee = 100_000n;

let sender = '';
let friend = '';
let stranger = '';
let server: ReturnType<typeof createHorizonServer>;

beforeAll(async () => {
  sender = await privateKeyToPiAddress(KEY);
  friend = await privateKeyToPiAddress(secretKey(2));
  stranger = await privateKeyToPiAddress(secretKey(3));
});

beforeEach(() => {
  resetHttp();
  // Signatures cover the passphrase, so a payment signed for another network fails here with
  // tx_bad_auth.
  server = createHorizonServer({ networkPassphrase: 'Pi Network' });
  server.fund(sender, 100n * PI);
  server.fund(friend, 2n * PI);
  setHttpHandler(answerFetch(server.handle));
});

function payFriend(uiAmount: string) {
  // The space before the address is deliberate: pasted text must be accepted and trimmed.
  return transferPi({ fromPrivateKey: KEY, toAddress: ` ${friend}`, uiAmount, approvedFee });
}

/**
 * Reads use GET, so the POST requests since the last reset are the submitted payments. Zero proves
 * that a payment stopped before it reached the network.
 */
function countSubmissions(): number {
  return httpRequests.filter(({ init }) => init.method === 'POST').length;
}

test('Pi reaches the recipient and the payment is confirmed', async () => {
  const { hash } = await payFriend('10.5');
  // 2 Pi and 10.5 Pi make 12.5 Pi, or 125_000_000 stroops; the fee is charged to the sender and
  // does not lessen this.
  expect(await getPiBalance({ address: friend })).toEqual({
    balance: 125_000_000n,
    decimals: 7,
    uiBalance: '12.5000000',
  });
  expect(await confirmPiTxInfo({ txHash: hash })).toMatchObject({
    status: TxStatus.SUCCESS,
    gasUsed: 100_000n,
  });
});

// Stellar encodes codes of up to 4 characters differently from those of 5 to 12, so one of each is
// paid.
test.each(['USD', 'LONGCODE'])('credit assets are paid and read: %s', async (code) => {
  // The code is given in lower case although the server holds it in upper case, so the payment
  // works only if the case is adapted on the way.
  const asset = { assetCode: code.toLowerCase(), assetIssuer: stranger };
  const payment = { fromPrivateKey: KEY, toAddress: friend, uiAmount: '3', approvedFee, ...asset };
  server.fundAsset(sender, `${code}:${stranger}`, 5n * PI);
  // The friend has no trustline yet. The transaction code and the operation code arrive joined by
  // a comma.
  await expect(transferPiAsset(payment)).rejects.toThrow(
    'PI_HORIZON_REJECTED:tx_failed,op_no_trust',
  );
  // An amount of zero opens the trustline without adding a balance.
  server.fundAsset(friend, `${code}:${stranger}`, 0n);
  await transferPiAsset(payment);
  // Two decimals are asked for instead of the ledger's seven: 3 units, 30_000_000 on the ledger,
  // are read as 300.
  const query = { address: friend, assetAddress: `${code}:${stranger}`, decimals: 2 };
  expect(await getPiAssetBalance(query)).toEqual({
    balance: 300n,
    decimals: 2,
    uiBalance: '3.00',
  });
});

test('the network says why it refuses a payment', async () => {
  // The amount is not compared with the balance before sending, so this refusal comes from the
  // server.
  await expect(payFriend('1000')).rejects.toThrow('PI_HORIZON_REJECTED:tx_failed,op_underfunded');
});

test('nothing is signed for a fee above the one that the user agreed to', async () => {
  const answer = answerFetch(server.handle);
  // Only the fee statistics are replaced; accounts still come from the server, so the payment gets
  // as far as the fee check.
  setHttpHandler((url, init) =>
    url.endsWith('/fee_stats')
      ? Response.json({ last_ledger_base_fee: '4000000000' })
      : answer(url, init),
  );
  await expect(payFriend('1')).rejects.toThrow('PI_FEE_CHANGED');
  expect(countSubmissions()).toBe(0);
});

test('a payment signed for one network is worth nothing on another', async () => {
  await expect(
    transferPi({
      fromPrivateKey: KEY,
      toAddress: friend,
      uiAmount: '1',
      approvedFee,
      network: Network.PI_TESTNET,
    }),
  ).rejects.toThrow('PI_HORIZON_REJECTED:tx_bad_auth');
});

test('nothing is sent to an address without an account', async () => {
  expect(await isPiAccountActivated({ address: stranger })).toBe(false);
  // A missing account reads as a zero balance, not as an error.
  expect(await getPiBalance({ address: stranger })).toMatchObject({ balance: 0n, uiBalance: '0' });
  await expect(
    transferPi({ fromPrivateKey: KEY, toAddress: stranger, uiAmount: '1', approvedFee }),
  ).rejects.toThrow('PI_DESTINATION_NOT_ACTIVATED');
  expect(countSubmissions()).toBe(0);
});

// Besides zero and negative amounts: 0.00000001 has eight decimals, less than one stroop, and 1e12
// is refused for its notation, not its size.
test.each(['0', '-1', '0.00000001', '1e12', 'NaN', 'Infinity', ''])(
  'the amount "%s" is refused',
  async (uiAmount) => {
    await expect(payFriend(uiAmount)).rejects.toThrow('Invalid transfer amount');
  },
);

test('a recipient that wants a memo gets one or no payment', async () => {
  server.requireMemo(friend);
  await expect(payFriend('1')).rejects.toThrow('account requires memo');
  expect(countSubmissions()).toBe(0);
  const payment = { fromPrivateKey: KEY, toAddress: friend, uiAmount: '1', approvedFee };
  // The memo contains characters of several bytes in UTF-8. One Pi on top of the friend's 2 gives
  // 3, so the refused attempt paid nothing.
  await transferPi({ ...payment, memo: '订单 42' });
  expect((await getPiBalance({ address: friend })).balance).toBe(3n * PI);
});

describe('a payment that may have gone out is not reported as failed', () => {
  test('when the answer gets lost', async () => {
    // The server books the payment but its reply never arrives, so the hash has to come from the
    // signed transaction.
    server.faults.lostReplies = 1;
    const { hash } = await payFriend('1');
    expect((await confirmPiTxInfo({ txHash: hash })).status).toBe(TxStatus.SUCCESS);
  });

  test.each([
    ['the server gives up waiting for the network', 504],
    ['a success is told without a hash', 200],
  ])('when %s', async (_, status) => {
    const answer = answerFetch(server.handle);
    setHttpHandler(async (url, init) => {
      // The server handles the payment before its answer is replaced, so the payment exists and
      // can be confirmed. The 504 carries no result codes, hence no verdict.
      const response = await answer(url, init);
      if (init.method !== 'POST') return response;
      return Response.json({ type: 'https://horizon.example/timeout' }, { status });
    });
    const { hash } = await payFriend('1');
    expect((await confirmPiTxInfo({ txHash: hash })).status).toBe(TxStatus.SUCCESS);
  });
});

test('a transaction that no ledger holds times out', async () => {
  jest.useFakeTimers();
  const confirmation = confirmPiTxInfo({ txHash: 'ab'.repeat(32) });
  // Fake timers skip the polling wait; running out of time is a status, not a rejection.
  await jest.advanceTimersByTimeAsync(65_000);
  expect(await confirmation).toEqual({ status: TxStatus.TIMEOUT });
  jest.useRealTimers();
  // Empties the log so that the count covers the second call alone: a timeout of 0 sends no
  // request.
  httpRequests.length = 0;
  await confirmPiTxInfo({ txHash: 'ab'.repeat(32), timeout: 0 });
  expect(httpRequests).toHaveLength(0);
});

test('fees and reserves are read, or estimated when the server is away', async () => {
  server.fundAsset(sender, `USD:${stranger}`, 0n);
  // The USD trustline raises the reserve from 10_000_000 to 15_000_000 stroops. Without the server
  // it is unknown, so the estimate further down is the lower figure.
  expect(await estimatePiMinimumReserveStroops({ address: sender })).toBe(15_000_000n);
  expect(formatPiFeeCost(await estimatePiTransferFee())).toBe('0.0100000');
  resetHttp();
  expect(await estimatePiMinimumReserveStroops({ address: sender })).toBe(10_000_000n);
  expect(await estimatePiTransferFee()).toBe(100_000n);
  expect(formatPiFeeCost(undefined)).toBe('-');
});
