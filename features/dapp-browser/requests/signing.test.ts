/*
 * Sends page requests through handleEvmMethod with a mocked confirmation and, where a node is
 * needed, a fake HTTP answer. The signatures are real: they are compared with a known value or
 * traced back to the signer's address. The confirmation agrees by default and hands the parameters
 * back, so a test overrides it only to refuse or to supply another key. Cases that must fail early
 * also check that the mock was never called.
 */
import { hashMessage, keccak256, recoverAddress, stringToHex } from 'viem';
import { Network } from '@/config/network';
import { setHttpHandler } from '@/platform/http/http.node';
import type { RequestConfirmation } from '../confirmation/confirmationRequest';
import { handleEvmMethod } from './handleEvmMethod';

/** The signer of the standard's own example for typed data. */
const COW = {
  address: '0xCD2a3d9F938E13CD947Ec05AbC7FE734Df8DD826',
  privateKey: keccak256(stringToHex('cow')),
};
/**
 * A valid address that isn't the selected account: it serves as recipient and as the wrong signer.
 */
const OTHER = '0xbBbBBBBbbBBBbbbBbbBbbbbBBbBbbbbBbBbbBBbB';

/**
 * Leaves EIP712Domain out of its types, as pages may, so the tests also cover a domain type that
 * has to be derived.
 */
const mail = {
  types: {
    Person: [
      { name: 'name', type: 'string' },
      { name: 'wallet', type: 'address' },
    ],
    Mail: [
      { name: 'from', type: 'Person' },
      { name: 'to', type: 'Person' },
      { name: 'contents', type: 'string' },
    ],
  },
  primaryType: 'Mail',
  domain: {
    name: 'Ether Mail',
    version: '1',
    chainId: 1,
    verifyingContract: '0xCcCCccccCCCCcCCCCCCcCcCccCcCCCcCcccccccC',
  },
  message: {
    from: { name: 'Cow', wallet: COW.address },
    to: { name: 'Bob', wallet: OTHER },
    contents: 'Hello, Bob!',
  },
};

/** Short, but each dot would be a row. */
const manyDots = {
  types: { Picture: [{ name: 'dots', type: 'uint8[]' }] },
  primaryType: 'Picture',
  domain: {},
  message: { dots: Array(10_000).fill(1) },
};

/**
 * A text that pages may not get signed: the cases below expect code 4100 for it, even in upper
 * case and sent as bytes.
 */
const FUNDS_LOGIN = 'Zanthorel funds wallet ownership\nOperation: funds-login';
/**
 * A sign-in message for a site other than the origin the requests come from, which is why it is
 * refused with 4100.
 */
const PAGE_LOGIN = `activity.zanthorel.example wants you to sign in with your Ethereum account:
${COW.address}

URI: https://activity.zanthorel.example
Version: 1`;

/**
 * Stands for the user's answer. Its calls show whether anybody was asked.
 */
const agree = jest.fn<ReturnType<RequestConfirmation>, Parameters<RequestConfirmation>>();

/**
 * Every request comes from the same origin, network and account; only method and parameters
 * differ.
 */
const request = (method: string, ...params: unknown[]) =>
  handleEvmMethod({
    method,
    params,
    network: Network.ETHEREUM,
    origin: 'https://dapp.example',
    address: COW.address,
    requestConfirmation: agree,
  });

beforeEach(() => {
  // The parameters must come back, because the signing code reads what it signs from the answer
  // and not from the request.
  agree.mockReset().mockImplementation(async ({ params }) => ({
    success: true,
    privateKey: COW.privateKey,
    params,
    securityRequestId: null,
  }));
});

// The expected signature is a fixed value, so a change in hashing, in the key or in the encoding
// of the signature shows up here.
test('typed data is signed as the standard says', async () => {
  const signature =
    '0x4355c47d63924e8a72e509b65029052eb6c299d53a04e167c5775fd466751c9d07299936d304c153f6443dfa05f40ff007d72911b6f72307f996231605b915621c';
  const { address } = COW;
  // Data as a JSON string with a checksummed address, then as an object with a lower-case one,
  // must give the same signature.
  expect(await request('eth_signTypedData_v4', address, JSON.stringify(mail))).toBe(signature);
  expect(await request('eth_signTypedData', address.toLowerCase(), mail)).toBe(signature);
});

// Each row gives the method, its parameters and the message that should have been signed. The
// third has the address first, which personal_sign accepts as well.
test.each<[string, unknown[], Parameters<typeof hashMessage>[0]]>([
  ['personal_sign', ['Hello', COW.address], 'Hello'],
  ['personal_sign', [stringToHex('Hello'), COW.address], 'Hello'],
  ['personal_sign', [COW.address, 'Hello'], 'Hello'],
  // What might be the hash of a transaction is signed as a text, too.
  ['eth_sign', [COW.address, `0x${'ab'.repeat(32)}`], { raw: `0x${'ab'.repeat(32)}` }],
])('%s %j signs the prefixed text', async (method, params, message) => {
  const signature = (await request(method, ...params)) as `0x${string}`;
  // Recovering the address proves both the key and the hash: with another prefix or other bytes, a
  // different address would come out.
  expect(await recoverAddress({ hash: hashMessage(message), signature })).toBe(COW.address);
});

/**
 * A payment that passes the checks, so each row below fails only for what it changes.
 */
const payment = { from: COW.address, to: OTHER, value: '0x1' };
/**
 * The change is spread last and wins; `to: undefined` thereby removes the recipient.
 */
const sign = (change: object) => ['eth_signTransaction', { ...payment, ...change }] as const;

// Each row gives a name, the expected error code and the request. 4100 stands for a wrong account
// or a reserved text, -32602 for unusable parameters, 4200 for an unsupported method and 4902 for
// an unknown chain.
test.each<[string, number, readonly [string, ...unknown[]]]>([
  ['another sender', 4100, sign({ from: OTHER })],
  ['another chain', -32602, sign({ chainId: '0x38' })],
  ['a value that is none', -32602, sign({ value: 'all' })],
  ['a value that would fill the screen', -32602, sign({ value: `0x${'f'.repeat(60_000)}` })],
  ['a recipient with a typing error', -32602, sign({ to: OTHER.replace('B', 'b') })],
  ['nobody to pay', -32602, sign({ to: undefined })],
  ['two sets of data', -32602, sign({ data: '0x', input: '0xa9059cbb' })],
  ['half a byte', -32602, sign({ data: '0xabc' })],
  ['two kinds of prices', -32602, sign({ gasPrice: '0x1', maxFeePerGas: '0x1' })],
  ['a delegation of the account', -32602, sign({ authorizationList: [{}] })],
  ['a kind of its own', -32602, sign({ type: '0x4' })],
  ['no transaction', -32602, ['eth_signTransaction']],
  ['a text for another signer', 4100, ['personal_sign', 'Hello', OTHER]],
  ['no text', -32602, ['personal_sign', 5, COW.address]],
  ['the login to the funds account', 4100, ['personal_sign', FUNDS_LOGIN, COW.address]],
  ['the same in bytes', 4100, ['eth_sign', COW.address, stringToHex(FUNDS_LOGIN.toUpperCase())]],
  ['the login of the maker’s pages', 4100, ['personal_sign', PAGE_LOGIN, COW.address]],
  [
    'the same behind an invisible mark',
    4100,
    ['personal_sign', stringToHex(`\ufeff${PAGE_LOGIN}`), COW.address],
  ],
  ['a text that no screen can show', -32602, ['personal_sign', 'A'.repeat(1e6), COW.address]],
  ['typed data that no screen can show', -32602, ['eth_signTypedData_v4', COW.address, manyDots]],
  ['typed data for another signer', 4100, ['eth_signTypedData_v4', OTHER, mail]],
  [
    'typed data for another chain',
    -32602,
    ['eth_signTypedData_v4', COW.address, { ...mail, domain: { chainId: '0x38' } }],
  ],
  [
    'typed data that lacks a field',
    -32602,
    ['eth_signTypedData_v4', COW.address, { ...mail, message: {} }],
  ],
  [
    'the old list form',
    4200,
    ['eth_signTypedData', [{ type: 'string', name: 'a', value: 'b' }], COW.address],
  ],
  ['eth_coinbase', 4200, ['eth_coinbase']],
  ['a broadcast of its own', 4200, ['eth_sendRawTransaction', '0x']],
  ['a chain that nobody knows', 4902, ['wallet_addEthereumChain', { chainId: '0x123456' }]],
])('%s is refused before anybody is asked', async (_name, code, [method, ...params]) => {
  await expect(request(method, ...params)).rejects.toMatchObject({ code });
  // The code alone would not show when the request failed. A refusal after the confirmation would
  // have bothered the user for nothing.
  expect(agree).not.toHaveBeenCalled();
});

test('a refusal signs nothing, nor does the key of another account', async () => {
  // Holds for one call only; after it the mock agrees again.
  agree.mockResolvedValueOnce({ success: false });
  await expect(request('personal_sign', 'Hello', COW.address)).rejects.toMatchObject({
    code: 4001,
  });
  // A well-formed key, but of another address. The user has agreed by now, so only the comparison
  // of owner and account stops the signature.
  agree.mockImplementationOnce(async ({ params }) => ({
    success: true,
    privateKey: `0x${'1'.repeat(64)}`,
    params,
    securityRequestId: null,
  }));
  await expect(request('personal_sign', 'Hello', COW.address)).rejects.toMatchObject({
    code: 4100,
  });
});

// The agreeing mock plays no part here: these answers come from the request itself or from the
// node.
test('accounts, chain and permissions cost no request; a revert keeps its reason', async () => {
  expect(await request('eth_accounts')).toEqual([COW.address]);
  expect(await request('eth_chainId')).toBe('0x1');
  expect(await request('net_version')).toBe('1');
  // 0x38 is a chain that the app has, so the page gets null, the answer for success.
  expect(await request('wallet_addEthereumChain', { chainId: '0x38' })).toBeNull();
  expect(await request('wallet_requestPermissions', { eth_accounts: {} })).toEqual([
    expect.objectContaining({ invoker: 'https://dapp.example', parentCapability: 'eth_accounts' }),
  ]);
  // The page finds this whole object under `data`, because the revert data is hexadecimal; the
  // error's own message is a different one.
  const refusal = { code: 3, message: 'execution reverted', data: '0x08c379a0' };
  setHttpHandler(() => Response.json({ jsonrpc: '2.0', id: 1, error: refusal }));
  await expect(request('eth_call', { to: OTHER }, 'latest')).rejects.toMatchObject({
    code: 3,
    data: refusal,
  });
});

test('a query over many blocks may take a node half a minute', async () => {
  // Half a minute passes at once this way.
  jest.useFakeTimers();
  setHttpHandler(async (_url, { signal }) => {
    // Behaves like a slow node: it answers after 30 seconds, but fails as soon as the client
    // aborts. A time limit below that would make the test fail, while the 60 seconds for log
    // queries leave room.
    await new Promise((resolve, reject) => {
      setTimeout(resolve, 30_000);
      signal?.addEventListener('abort', () => reject(signal.reason));
    });
    return Response.json({ jsonrpc: '2.0', id: 1, result: [] });
  });
  const logs = request('eth_getLogs', { fromBlock: '0x1' });
  // Both have to be awaited together: the request can't settle before the clock moves, and the
  // clock has to move while the request is waiting.
  await Promise.all([expect(logs).resolves.toEqual([]), jest.advanceTimersByTimeAsync(30_000)]);
  // The clock is shared by the whole test file, so it is put back.
  jest.useRealTimers();
});
