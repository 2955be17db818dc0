/*
 * Drives a real gate through mocked ports and checks what the page is told and which ports are
 * called. openGate builds the input, and its ask posts one request and returns the newest reply.
 * The tests vary the input, whether the site counts as connected, and how the mocked prompts
 * answer.
 */
import { Network } from '@/config/network';
import { trackClientEvent } from '@/features/client-platform/trackClientEvent';
import { withEvmSendLock } from '@/wallet/evm/withEvmSendLock';
import { accountRow } from '@/wallet/session/testing/rows';
import { createEthereumGate, type EthereumGateInput } from './ethereumGate';

// Events are recorded as calls instead of being sent; the last test reads them back.
jest.mock('@/features/client-platform/trackClientEvent', () => ({ trackClientEvent: jest.fn() }));

const SITE = 'https://dapp.example';
const ADDRESS = '0xf39Fd6e51aad88F6F4ce6aB8827279cffFb92266';

/**
 * isConnected stays fixed for the life of a gate: grantOrigin is a bare mock, so a site that was
 * just granted still counts as unconnected on the next ask. That lets one gate go through the
 * connect prompt several times.
 */
function openGate(change: Partial<EthereumGateInput> = {}, isConnected = false) {
  const replies: unknown[] = [];
  const injectJavaScript = jest.fn();
  const input: EthereumGateInput = {
    currentUrl: `${SITE}/page`,
    shownUrl: `${SITE}/page`,
    currentEvmAddress: ADDRESS,
    selectedAccount: accountRow('w', 'a'),
    selectedNetwork: Network.ETHEREUM,
    aiTradingBetaEnabled: false,
    checkUrlPhishing: jest.fn(),
    connection: {
      isOriginConnected: () => isConnected,
      grantOrigin: jest.fn(),
      disconnectOrigin: jest.fn(),
      requestOriginConnection: jest.fn(async () => true),
    },
    requestConfirmation: jest.fn(async () => ({ success: false }) as const),
    requestNetworkSwitch: jest.fn(async (network) => ({ address: '0xb', network })),
    sendResponseToWebView: (_id, reply) => replies.push(reply),
    showUnsupportedNetworkAlert: jest.fn(),
    // Takes the real lock, so the task gets a genuine turn, while its requireCurrent is a no-op
    // that never stops a payment.
    sendWithRecovery: (task) =>
      withEvmSendLock({ address: ADDRESS, network: Network.ETHEREUM }, (turn) =>
        task(() => {}, turn),
      ),
    webviewRef: {
      current: { injectJavaScript, goBack: jest.fn(), reload: jest.fn(), stopLoading: jest.fn() },
    },
    enqueueTask: jest.fn(),
    ...change,
  };
  const gate = createEthereumGate(input);
  // The id may be '1' again on a later ask, because the gate forgets an id once its handler has
  // ended. A dropped request adds no reply, so what comes back then is the previous one or
  // undefined.
  const ask = async (method: string, params: unknown[] = [], sender = SITE, id = '1') => {
    await gate.handleEthereumMethod(id, method, params, sender);
    return replies.at(-1);
  };
  return { gate, input, ask, replies, injectJavaScript };
}

const refusal = (code: number, message: string) => ({ error: { code, message } });
const INSECURE = refusal(4100, 'Wallet connections require a secure HTTPS site');
const NOT_EVM = { selectedNetwork: Network.PI, currentEvmAddress: '' };

test.each<[string, unknown, string?, Partial<EthereumGateInput>?]>([
  ['eth_accounts', { result: [] }],
  ['eth_accounts', { result: [] }, 'about:blank', NOT_EVM],
  ['wallet_getPermissions', { result: [] }],
  ['eth_chainId', { result: '0x1' }],
  ['eth_requestAccounts', INSECURE, ''],
  ['eth_requestAccounts', INSECURE, 'http://dapp.example'],
  [
    'eth_requestAccounts',
    refusal(4100, 'Only the page itself can be connected'),
    'https://frame.example',
  ],
  ['eth_requestAccounts', refusal(4200, 'EVM network not available'), SITE, NOT_EVM],
  ['personal_sign', refusal(4100, 'Connect this site before signing')],
  ['eth_sendTransaction', refusal(4100, 'Connect this site before signing')],
  ['wallet_switchEthereumChain', refusal(4100, 'Connect this site before switching networks')],
])('%s of a site that is not connected: %j', async (method, reply, sender = SITE, change) => {
  const { ask, input } = openGate(change);
  expect(await ask(method, [], sender)).toEqual(reply);
  expect(input.connection.requestOriginConnection).not.toHaveBeenCalled();
  expect(input.requestConfirmation).not.toHaveBeenCalled();
});

test('a site is connected to the account that the user agreed to show', async () => {
  const { ask, gate, input } = openGate();
  expect(await ask('eth_requestAccounts')).toEqual({ result: [ADDRESS] });
  expect(input.connection.grantOrigin).toHaveBeenCalledWith(SITE, ADDRESS, Network.ETHEREUM);
  expect(input.checkUrlPhishing).toHaveBeenCalledWith(SITE);

  // Forgets the grant made above, so that the last expectation covers the two failed attempts
  // alone.
  jest.mocked(input.connection.grantOrigin).mockClear();
  jest.mocked(input.connection.requestOriginConnection).mockResolvedValueOnce(false);
  expect(await ask('eth_requestAccounts')).toEqual(refusal(4001, '用户已取消连接'));
  // The selection changes while the prompt is open: the request began with ADDRESS, the newest
  // input says 0xb, so the user's yes must not become a grant.
  jest.mocked(input.connection.requestOriginConnection).mockImplementationOnce(async () => {
    gate.update({ ...input, currentEvmAddress: '0xb' });
    return true;
  });
  expect(await ask('eth_requestAccounts')).toMatchObject({ error: { code: 4100 } });
  expect(input.connection.grantOrigin).not.toHaveBeenCalled();
});

test('a switch connects the site to the chosen account, on chains that the app has', async () => {
  const { ask, input } = openGate({}, true);
  // 0x38 is 56, the chain id of BSC. The grant carries 0xb, the address that requestNetworkSwitch
  // returned, not the ADDRESS selected before.
  expect(await ask('wallet_switchEthereumChain', [{ chainId: '0x38' }])).toEqual({ result: null });
  expect(input.connection.grantOrigin).toHaveBeenCalledWith(SITE, '0xb', Network.BSC);
  const unknown = refusal(4902, 'Unsupported chain ID: 0x123456');
  expect(await ask('wallet_switchEthereumChain', [{ chainId: '0x123456' }])).toEqual(unknown);
  expect(input.showUnsupportedNetworkAlert).toHaveBeenCalledTimes(1);
});

test('a site that gives its permission back is disconnected and told so', async () => {
  const { ask, input, injectJavaScript } = openGate({}, true);
  expect(await ask('wallet_revokePermissions')).toEqual({ result: null });
  expect(input.connection.disconnectOrigin).toHaveBeenCalledWith(SITE);
  expect(injectJavaScript).toHaveBeenCalledWith(expect.stringContaining(`"${SITE}"`));
});

test('a repeated id is dropped while the first is at work', async () => {
  let answer = (_isConnected: boolean) => {};
  const { ask, input, replies } = openGate();
  jest.mocked(input.connection.requestOriginConnection).mockImplementation(
    () =>
      new Promise((resolve) => {
        answer = resolve;
      }),
  );
  // Not awaited: the call runs synchronously up to the prompt, so the id is already held and
  // answer is already set when the second ask comes in.
  const first = ask('eth_requestAccounts');
  await ask('eth_requestAccounts');
  expect(input.connection.requestOriginConnection).toHaveBeenCalledTimes(1);
  answer(true);
  await first;
  expect(replies).toHaveLength(1);
});

test('each payment and signature is reported once, with its end', async () => {
  jest.mocked(trackClientEvent).mockClear();
  const payment = [{ to: ADDRESS, value: '0x1' }];
  // Three different ends: the default requestConfirmation declines the first payment, the second
  // has no transaction to send, and the signature is asked for by an unconnected site, which
  // counts as rejected.
  await openGate({}, true).ask('eth_sendTransaction', payment);
  await openGate({}, true).ask('eth_sendTransaction', []);
  await openGate().ask('personal_sign');
  const events = jest.mocked(trackClientEvent).mock.calls;
  // Payments carry a stage and signatures a result, so one column can hold both.
  expect(events.map(([name, { stage, result }]) => [name, stage ?? result])).toEqual([
    ['transaction_action', 'started'],
    ['transaction_action', 'authorization_rejected'],
    ['transaction_action', 'started'],
    ['transaction_action', 'failed'],
    ['signature_action', 'rejected'],
  ]);
});
