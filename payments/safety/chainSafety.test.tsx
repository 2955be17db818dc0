/*
 * Exercises the security checks through a fake HTTP layer, first with chain safety off and then
 * on. Most tests set the service's answer, make a call, and compare either the parsed result or
 * the body that was sent. The last test needs no service: it drives the scan overlay with fake
 * timers.
 */
import { act, screen } from '@testing-library/react-native';
import { decodeFunctionData, erc20Abi, type Hex } from 'viem';
import { Network } from '@/config/network';
import { httpRequests, resetHttp, setHttpHandler } from '@/platform/http/http.node';
import { changeLanguage, initI18n } from '@/ui/i18n/i18n';
import { renderWithUi } from '@/ui/testing/renderWithUi';
import {
  analyzeBrowserRequestSecurity,
  shouldAnalyzeBrowserRequestSecurity,
} from './analyzeBrowserRequestSecurity';
import { analyzeTransferSecurity, type TransferSecurityInput } from './analyzeTransferSecurity';
import { setChainSafetyEnabled } from './chainSafety';
import { checkAddressRisk } from './checkAddressRisk';
import { sendSecurityFeedback } from './sendSecurityFeedback';
import TxScanLoading from './TxScanLoading';

const FROM = '0xf39Fd6e51aad88F6F4ce6aB8827279cffFb92266';
const RECIPIENT = '0x70997970C51812dc3A010C7d01b50e0d17dc79C8';
const TOKEN = '0x00000000000000000000000000000000000000AA';
const VERDICT = { requestId: 'r1', riskLevel: 'high', action: 'block' };

const address = { chain: '1', address: RECIPIENT };
const request = { chain: '1', origin: 'https://dapp.example', method: 'eth_sign', params: ['0x'] };
/**
 * Carries both kinds of gas price, so that the test can see which of them is sent for this
 * network.
 */
const transfer: TransferSecurityInput = {
  network: Network.BSC,
  from: FROM,
  recipient: RECIPIENT,
  uiAmount: '1.5',
  decimals: 6,
  isNative: false,
  tokenAddress: TOKEN,
  gasPrice: 3n,
  maxFeePerGas: 5n,
};

/**
 * The service's answer sits in the data field of an envelope.
 */
const answerWith = (data: unknown) => setHttpHandler(() => Response.json({ success: true, data }));
/**
 * Reads the latest request only, and throws if none was made.
 */
const lastBody = () => JSON.parse(String(httpRequests.at(-1)?.init.body));

beforeEach(resetHttp);
// The flag lives in a module-wide store, so it would otherwise stay on for the next test.
afterEach(() => setChainSafetyEnabled(false));

test('switched off, it asks nobody and has no opinion', async () => {
  const check = await checkAddressRisk(address);
  // Spoils the first answer on purpose: were one object shared between calls, the second check
  // would come back risky.
  check.risky = true;
  expect(await checkAddressRisk(address)).toEqual({
    risky: false,
    riskLevel: 'unknown',
    reasons: [],
    flags: [],
  });
  expect(await analyzeTransferSecurity(transfer)).toMatchObject({
    requestId: '',
    action: 'continue',
  });
  sendSecurityFeedback({ requestId: 'r1', action: 'confirmed' });
  expect(shouldAnalyzeBrowserRequestSecurity('eth_sendTransaction', [{}])).toBe(false);
  // Covers all the calls above: none of them may have reached the network.
  expect(httpRequests).toEqual([]);
});

describe('switched on', () => {
  beforeEach(() => setChainSafetyEnabled(true));

  // The switch is on here, so the rows turn on the rest of the condition: a listed method with
  // params, the same one without, and a method that is not listed.
  test.each([
    ['eth_sendTransaction', [{}], true],
    ['eth_sendTransaction', [], false],
    ['eth_signTransaction', [{}], false],
  ])('analysing %s with %j: %s', (method, params, isAnalyzed) => {
    expect(shouldAnalyzeBrowserRequestSecurity(method, params)).toBe(isAnalyzed);
  });

  test('a page request is sent as the page made it', async () => {
    answerWith(VERDICT);
    expect(await analyzeBrowserRequestSecurity(request)).toMatchObject(VERDICT);
    const client = { wallet_client: 'zanthorel_rn', scene: 'wallet_popup' };
    // An exact comparison: the body is the request plus these two fields and nothing else.
    expect(lastBody()).toEqual({ ...request, ...client });
  });

  test('a transfer is sent as the transaction that would be signed', async () => {
    answerWith(VERDICT);
    await analyzeTransferSecurity(transfer);
    const { chain, method, params } = lastBody();
    expect([chain, method]).toEqual(['56', 'eth_sendTransaction']);
    const [{ data, ...transaction }] = params as [{ data: Hex }];
    // A token transfer calls the token's contract, so `to` is the token and no coin is sent along.
    // Of the prices only gasPrice remains, 3n written as 0x3; maxFeePerGas is left out.
    expect(transaction).toEqual({ from: FROM, to: TOKEN, value: '0x0', gasPrice: '0x3' });
    // The recipient and amount are in the call data: 1.5 with 6 decimals is 1,500,000 units.
    expect(decodeFunctionData({ abi: erc20Abi, data }).args).toEqual([RECIPIENT, 1_500_000n]);

    await analyzeTransferSecurity({ ...transfer, isNative: true, decimals: 18 });
    // The token address is still in the input, but isNative outranks it. The value is 1.5 coins
    // with 18 decimals, 1.5 × 10^18 in hex.
    expect(lastBody().params[0]).toMatchObject({ to: RECIPIENT, value: '0x14d1120d7b160000' });
    // The request is built inside an async function, so a malformed recipient rejects the promise
    // instead of throwing at the call.
    await expect(analyzeTransferSecurity({ ...transfer, recipient: '0x1' })).rejects.toThrow();
  });

  test('an answer that is no verdict never passes for a harmless one', async () => {
    // Everything else in this answer is valid, so the unknown action alone must cause the
    // rejection.
    answerWith({ ...VERDICT, action: 'stop' });
    await expect(analyzeBrowserRequestSecurity(request)).rejects.toThrow(
      'SECURITY_VERDICT_INVALID',
    );
    // Without a boolean `risky` there is no verdict, and the check throws rather than assume
    // false.
    answerWith({});
    await expect(checkAddressRisk(address)).rejects.toThrow('RISK_CHECK_INVALID');
  });

  test('flags are labelled, however the service writes them', async () => {
    // Covers both spellings of a flag; the number 1 is neither, so it is dropped and two labels
    // remain.
    answerWith({ risky: true, riskLevel: 'high', reasons: ['r'], flags: ['a', { label: 'b' }, 1] });
    expect(await checkAddressRisk(address)).toEqual({
      risky: true,
      riskLevel: 'high',
      reasons: ['r'],
      flags: [{ label: 'a' }, { label: 'b' }],
    });
  });

  test('an aborted check says so', async () => {
    // This answer never comes, so only the abort can end the check.
    setHttpHandler(() => new Promise(() => {}));
    const abort = new AbortController();
    const check = checkAddressRisk(address, { signal: abort.signal });
    abort.abort();
    await expect(check).rejects.toMatchObject({ name: 'AbortError' });
  });

  test('feedback that cannot be delivered disturbs nobody', async () => {
    const feedback = { requestId: 'r1', action: 'rejected' } as const;
    sendSecurityFeedback(feedback);
    // The feedback is not awaited, so the request gets a moment to go out before its body is read.
    await new Promise((resolve) => setTimeout(resolve, 20));
    expect(lastBody()).toEqual(feedback);
  });
});

test('the scan overlay changes its hint and starts over after the last', async () => {
  initI18n();
  await changeLanguage('en');
  // Must come before rendering, or the hint's interval would run on the real clock.
  jest.useFakeTimers();
  renderWithUi(<TxScanLoading visible type="sign" />);
  screen.getByText('Checking this signature request');
  const wait = (ms: number) => act(() => jest.advanceTimersByTime(ms));
  // The hint is hidden from screen readers, and such elements are found only when asked for.
  screen.getByText('Reading what you would sign', { includeHiddenElements: true });
  // 1800 ms until the fade starts plus 180 ms until the line is swapped.
  wait(1980);
  screen.getByText('Checking who is asking', { includeHiddenElements: true });
  // Two more rounds of 1800 ms bring position 3, which is the first of three lines again.
  wait(3600);
  screen.getByText('Reading what you would sign', { includeHiddenElements: true });
  jest.useRealTimers();
});
