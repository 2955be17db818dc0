/*
 * Runs eth_sendTransaction from the page's request to the node, with the real gate, confirmation
 * and send guard working against a simulated chain. A request passes the guard, waits on the sheet
 * for fee and PIN, and is then signed and sent; the reply is filed under the request's id. The
 * tests check that the payment matches what was shown, that a lost answer is not reported as a
 * failure, and that a rejection, a change of page or screen, the background or another payment
 * stops it before anything is sent.
 */
import type { Hex } from 'viem';
import { insertTx } from '@/payments/sent/txRecords';
import { setAppStatus } from '@/platform/app-state/appState.node';
import { httpRequests, setHttpHandler } from '@/platform/http/http.node';
import { db } from '@/wallet/db/database';
import { walletAccounts } from '@/wallet/db/schema';
import { RECIPIENT, SENDER } from '@/wallet/evm/testing/testChain';
import {
  GWEI,
  PIN,
  type StuckPayments,
  startStuckPayments,
} from '@/wallet/stuck-payments/testing/stuckPayments';
import { createDappConfirmation } from '../confirmation/dappConfirmation';
import { createEthereumGate } from './ethereumGate';
import { type DappSendTask, guardDappSend } from './guardDappSend';

// Recording is replaced, so the tests can see what would be stored and how often without writing a
// record.
jest.mock('@/payments/sent/txRecords', () => ({ insertTx: jest.fn(async () => 'id') }));

const PAGE = 'https://dapp.example/swap';
const ORIGIN = 'https://dapp.example';
/**
 * The page asks for nonce 0x63, which is 99. The account's next one is 0, and the first test
 * checks that the page's number is not used.
 */
const payment = { from: SENDER.address, to: RECIPIENT, value: '0x5', nonce: '0x63' };

let world: StuckPayments;

/** A browser screen whose page, selection and focus the test can change. */
async function openBrowser() {
  const [account] = await db.select().from(walletAccounts);
  if (!account) throw new Error('NO_ACCOUNT');
  const { network } = world.scope;
  // One object that is changed in place: the functions below read it when called, so they see a
  // change at once.
  const screen = { url: PAGE, account, focused: true };
  const describe = () => ({
    currentUrl: screen.url,
    shownUrl: screen.url,
    currentAddress: screen.account.address,
    selectedAccount: screen.account,
    selectedNetwork: network,
    aiTradingBetaEnabled: false,
    trustedOrigin: false,
    activityToken: '',
  });
  const confirmation = createDappConfirmation(describe());
  const beforeSend = jest.fn(async () => {});
  // The guard calls this function for the current state instead of keeping a copy, which lets it
  // notice a change during a wait.
  const readInput = () => ({
    account: screen.account,
    network,
    address: screen.account.address,
    focused: screen.focused,
    origin: new URL(screen.url).origin,
    documents: 1,
    activityToken: '',
  });
  const replies = new Map<string, unknown>();
  const enqueueTask = jest.fn(() => 'task');
  const gateInput = () => ({
    ...describe(),
    currentEvmAddress: screen.account.address,
    checkUrlPhishing: jest.fn(),
    connection: {
      // The site counts as connected, so a request goes straight to the payment without a question
      // about access.
      isOriginConnected: () => true,
      grantOrigin: jest.fn(),
      disconnectOrigin: jest.fn(),
      requestOriginConnection: jest.fn(),
    },
    requestConfirmation: confirmation.requestConfirmation,
    requestNetworkSwitch: jest.fn(),
    // Replies are kept by request id, because two requests can be open at once.
    sendResponseToWebView: (id: string, reply: unknown) => replies.set(id, reply),
    showUnsupportedNetworkAlert: jest.fn(),
    sendWithRecovery: <Result>(task: DappSendTask<Result>) =>
      guardDappSend({ readInput, beforeSend }, task),
    webviewRef: { current: null },
    enqueueTask,
  });
  const gate = createEthereumGate(gateInput());
  return {
    confirmation,
    beforeSend,
    enqueueTask,
    replies,
    post: (id: string, method: string, params: unknown[]) =>
      gate.handleEthereumMethod(id, method, params, ORIGIN),
    // The screen changes first, since describe() and gateInput() build their snapshots from it;
    // then the confirmation and the gate are told, as a new render would do.
    change: (changes: Partial<typeof screen>) => {
      Object.assign(screen, changes);
      confirmation.update(describe());
      gate.update(gateInput());
    },
    /** Until the sheet shows what the test waits for. */
    until: async (isThere: () => boolean) => {
      // Polls every 5 ms and has no limit of its own; if the state never comes, the test's timeout
      // ends it.
      while (!isThere()) await new Promise((resolve) => setTimeout(resolve, 5));
    },
  };
}

type Browser = Awaited<ReturnType<typeof openBrowser>>;

/**
 * Returns a function for until() to call repeatedly. A request alone is not enough: while the
 * estimate runs, the sheet has no gas or fee to confirm yet.
 */
const isAsked =
  ({ confirmation }: Browser) =>
  () => {
    const { request, isEstimating } = confirmation.state.getState();
    return request !== null && !isEstimating;
  };

/**
 * Confirming does not send yet; it moves the sheet on to the PIN, and the accepted PIN lets the
 * payment proceed.
 */
async function confirmWithPin({ confirmation }: Browser) {
  await confirmation.confirm();
  expect(confirmation.state.getState().credentialKind).toBe('pin');
  await confirmation.submitCredential(PIN.credential);
}

/**
 * Counts attempts by the request's body, so a payment that the node refused would count as well.
 */
const countSent = () =>
  httpRequests.filter(({ init }) => String(init.body).includes('eth_sendRawTransaction')).length;

beforeEach(async () => {
  setAppStatus('active');
  jest.mocked(insertTx).mockClear();
  world = await startStuckPayments();
});

test('pays what the sheet showed, and nothing the page could slip in', async () => {
  const browser = await openBrowser();
  const { confirmation, replies } = browser;
  // Drops the requests made while setting up, so the limit of three covers just what the sheet
  // needed to appear.
  httpRequests.length = 0;
  const done = browser.post('1', 'eth_sendTransaction', [payment]);
  await browser.until(isAsked(browser));
  expect(httpRequests.length).toBeLessThanOrEqual(3);
  const shown = confirmation.state.getState();
  // The fee is changed after the sheet's state was read: the mined payment must have the gas shown
  // before and the price chosen here.
  confirmation.selectFee({ level: 'custom', gasPrice: 3n * GWEI, costStr: '' });
  await confirmWithPin(browser);
  await done;
  const { result: hash } = replies.get('1') as { result: Hex };
  await world.mine();
  // The node's own record is compared, not the app's, so this shows what was really signed,
  // including nonce 0 in place of the page's 99.
  expect(await world.chain.request('eth_getTransactionByHash', hash)).toMatchObject({
    to: RECIPIENT.toLowerCase(),
    value: '0x5',
    nonce: '0x0',
    gas: `0x${shown.estimate?.gas.toString(16)}`,
    gasPrice: `0x${(3n * GWEI).toString(16)}`,
  });
  expect(insertTx).toHaveBeenCalledWith(
    expect.objectContaining({
      tx_hash: hash,
      ext: { type: 'dapp_transaction', dappUrl: PAGE, nonce: 0 },
    }),
  );
  expect(browser.enqueueTask).toHaveBeenCalledTimes(1);
});

test('an answer that is lost after the node took the payment is no failure', async () => {
  const browser = await openBrowser();
  // The node handles the request first and the error is thrown afterwards, so the payment is in
  // although the app sees its connection fail.
  setHttpHandler(async (url, init) => {
    const answer = await world.handle(url, init);
    if (String(init.body).includes('eth_sendRawTransaction')) throw new Error('cut off');
    return answer;
  });
  const done = browser.post('1', 'eth_sendTransaction', [payment]);
  await browser.until(isAsked(browser));
  await confirmWithPin(browser);
  await done;
  await world.mine();
  // The page still gets the hash. An error here could lead it to ask for the same payment again.
  expect(browser.replies.get('1')).toEqual({ result: expect.stringMatching(/^0x[\da-f]{64}$/) });
  expect(await world.countPayments()).toBe(5n);
  expect(insertTx).toHaveBeenCalledTimes(1);
});

const OTHER_PAGE = { url: 'https://other.example' };

test.each<[string, number, (browser: Browser) => void]>([
  ['a rejection', 4001, ({ confirmation }) => confirmation.reject()],
  ['another page', 4001, ({ change }) => change(OTHER_PAGE)],
  ['the end of the screen', 4001, ({ confirmation }) => confirmation.endAll()],
])('%s ends the payment while the PIN is checked', async (_name, code, interfere) => {
  const browser = await openBrowser();
  const done = browser.post('1', 'eth_sendTransaction', [payment]);
  await browser.until(isAsked(browser));
  await browser.confirmation.confirm();
  // Not awaited, so the interference comes while the check is still running and has to win over a
  // correct PIN.
  const checked = browser.confirmation.submitCredential(PIN.credential);
  interfere(browser);
  await Promise.all([done, checked]);
  // Code 4001 is what a wallet reports when the user rejects a request, and a changed page or
  // closed screen is reported the same way.
  expect(browser.replies.get('1')).toMatchObject({ error: { code } });
  expect(countSent()).toBe(0);
});

test.each<[string, (browser: Browser) => void]>([
  ['another page', ({ change }) => change(OTHER_PAGE)],
  ['another screen', ({ change }) => change({ focused: false })],
  ['the background', () => setAppStatus('background')],
])('%s ends the payment at each wait of the app itself', async (_name, interfere) => {
  // The app waits by itself twice: in beforeSend, before the sheet has been confirmed, and for the
  // node after the PIN. Both passes must notice the change.
  for (const wait of ['recovery', 'node']) {
    // The background case leaves the app in the background, so the second pass has to begin by
    // bringing it back.
    setAppStatus('active');
    const browser = await openBrowser();
    browser.beforeSend.mockImplementation(async () => {
      if (wait === 'recovery') interfere(browser);
    });
    const done = browser.post('1', 'eth_sendTransaction', [{ ...payment, gas: '0x5208' }]);
    if (wait === 'node') {
      await browser.until(isAsked(browser));
      // Installed once the sheet is ready, so its own requests are not disturbed. The request is
      // still answered normally, which leaves the changed scope as the reason for the failure.
      setHttpHandler((url, init) => {
        interfere(browser);
        return world.handle(url, init);
      });
      await confirmWithPin(browser);
    }
    await done;
    setHttpHandler(world.handle);
    expect(browser.replies.get('1')).toMatchObject({
      error: { message: 'RECOVERY_SCOPE_CHANGED' },
    });
  }
  expect(countSent()).toBe(0);
});

test('nothing is sent beside or behind another payment', async () => {
  const browser = await openBrowser();
  const first = browser.post('1', 'eth_sendTransaction', [payment]);
  await browser.until(isAsked(browser));
  // Can be awaited directly, because it is refused without a sheet while the first one is open;
  // the different value would show up if it replaced the first.
  await browser.post('2', 'eth_sendTransaction', [{ ...payment, value: '0x99' }]);
  expect(browser.replies.get('2')).toMatchObject({ error: { code: -32002 } });
  // Another payment comes in between the sheet and the PIN. The confirmed one is then refused
  // instead of being queued behind it.
  await world.pay();
  await confirmWithPin(browser);
  await first;
  expect(browser.replies.get('1')).toMatchObject({ error: { message: 'RECOVERY_NONCE_BLOCKED' } });
  expect(countSent()).toBe(0);
});
