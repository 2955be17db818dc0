/*
 * Tests the rules of the send form with plain inputs: typed amounts, the maximum, fee quotes,
 * estimate plans, validation, execution plans and address risk. Most groups start from one valid
 * base input and change single fields, so that a failure points to the changed field. The network
 * call for the address risk is mocked; the rules themselves run for real. The last group flips the
 * chain safety switch, which is shared state, and its steps depend on their order.
 */
import { Network } from '@/config/network';
import { setChainSafetyEnabled } from '@/payments/safety/chainSafety';
import { checkAddressRisk } from '@/payments/safety/checkAddressRisk';
import type { TokenRow, WalletAccountRow, WalletTokenRow } from '@/wallet/db/schema';
import type { NetworkFees } from '@/wallet/transferFee';
import { resolveNetworkFeeUsdApprox } from '../feeAmounts';
import { loadAddressRiskWarning } from './addressRisk';
import { resolveTransferExecutionPlan, type TransferPlanInput } from './executionPlan';
import { resolveFeeQuoteFromStore } from './feeQuote';
import { resolveGasEstimatePlan } from './gasEstimatePlan';
import { resolveMaxSendAmount } from './maxSendAmount';
import { clampUiAmountDecimals, sanitizeSendAmountInput } from './sendAmount';
import { validateSendForm } from './sendForm';

// Jest hoists this above the imports, so addressRisk.ts gets the mock as well and no request
// leaves the tests.
jest.mock('@/payments/safety/checkAddressRisk');

const GWEI = 10n ** 9n;
const coin = {
  network: Network.ETHEREUM,
  address: 'NATIVE',
  decimals: 18,
  is_native: 1,
} as TokenRow;
/**
 * Differs from the coin in address, flag and decimals, so that neither the flag nor the address
 * marker makes it native.
 */
const token = { ...coin, address: '0xa', decimals: 6, is_native: 0 };

// A comma is dropped, not read as a decimal point, so "1,5" becomes "15". Of several dots the
// first counts, and digits after a later one stay: "1.2.3" gives "1.23". A single dot at the end
// survives, or nobody could type on after "5.".
test.each([
  ['  ', 9, ''],
  ['abc', 9, ''],
  ['.5', 9, '0.5'],
  ['.', 9, '0.'],
  ['5.', 9, '5.'],
  ['5..', 9, '5'],
  ['1.5.', 9, '1.5'],
  ['1.2.3', 9, '1.23'],
  ['1,5', 9, '15'],
  ['1,000.25', 9, '1000.25'],
  ['00.50', 9, '00.50'],
  ['-1e5', 9, '15'],
  ['1.123456789123', 9, '1.123456789'],
  ['0.0000001', 6, '0.000000'],
  ['5.3', 0, '5'],
])('typed "%s" with %i decimals becomes "%s"', (typed, maxDecimals, amount) => {
  expect(sanitizeSendAmountInput(typed, maxDecimals)).toBe(amount);
});

test('decimals are cut, never rounded up', () => {
  // Unlike typed text, a clamped amount loses its trailing zeros: "1.230000" gives "1.23", and
  // what is finer than nine decimals, such as "0.0000000001", gives "0".
  const amounts = ['1.230000', '1.000', '.5', '0.0000000001', '1.99999999999', '12'];
  const cut = amounts.map((amount) => clampUiAmountDecimals(amount, 9));
  expect(cut).toEqual(['1.23', '1', '0.5', '0', '1.999999999', '12']);
});

describe('the maximum', () => {
  const texts = { errorUnableFetchBalance: 'balance', errorUnableFetchFee: 'fee' };
  // The text would show up in the result if the coin's maximum were read from it instead of from
  // base units.
  const ether = (balance: bigint) => ({ balance, decimals: 18, uiBalance: 'unused' });
  // 42 * 10^12 wei is 0.000042 of a coin, which explains the 0.999958 expected from a balance of
  // one.
  const fee = { level: 'fast' as const, costStr: '', cost: 42n * 10n ** 12n };

  test.each([
    ['leaves room for the fee', ether(10n ** 18n), undefined, '0.999958'],
    ['leaves the reserve, too', ether(10n ** 18n), 10n ** 17n, '0.899958'],
    ['is nothing where the fee takes all', ether(fee.cost - 1n), undefined, '0'],
  ])('of a coin %s', (_, balance, minimumReserve, amount) => {
    const input = { ...texts, transferToken: coin, balance, feeResult: fee, minimumReserve };
    expect(resolveMaxSendAmount(input)).toEqual({ kind: 'value', amount });
  });

  test('of a token is all of it; what is unknown is told', () => {
    // The two balances disagree on purpose: the expected amount shows that a token's maximum comes
    // from uiBalance.
    const balance = { balance: 1n, decimals: 18, uiBalance: '12.3456789012345' };
    const input = { ...texts, transferToken: { ...token, decimals: 18 }, feeResult: undefined };
    const ask = (changes: object) => resolveMaxSendAmount({ ...input, balance, ...changes });
    // Passes without a fee, since a token isn't reduced by it. The 18 decimals are capped at nine,
    // so the text is cut there.
    expect(ask({})).toEqual({ kind: 'value', amount: '12.345678901' });
    expect(ask({ balance: undefined })).toEqual({ kind: 'error', message: 'balance' });
    // The same missing fee is an error once the coin itself is sent.
    expect(ask({ transferToken: coin })).toEqual({ kind: 'error', message: 'fee' });
  });
});

describe('the price of a transfer', () => {
  const quotes = (fast: Partial<NetworkFees['fast']>) => ({
    fast: { level: 'fast' as const, estimatedTime: 1, feeSymbol: 'ETH', ...fast },
  });
  const price = (changes: Partial<Parameters<typeof resolveFeeQuoteFromStore>[0]>) =>
    resolveFeeQuoteFromStore({
      network: Network.ETHEREUM,
      estimatedGas: 21_000n,
      networkFees: { ETHEREUM: quotes({ maxFeePerGas: 40n * GWEI, gasPrice: GWEI }) },
      selectedFeeLevel: 'fast',
      customGasParams: null,
      ...changes,
    });

  test('is the worst case: all the gas it may use at the highest price', () => {
    // 25200 is the 21000 gas with headroom. The gas price of 1 gwei is ignored next to the maximum
    // of 40 gwei.
    expect(price({})).toMatchObject({ cost: 25_200n * 40n * GWEI, costStr: '0.001008 ETH' });
    expect(price({ extraNativeFee: 5n })?.cost).toBe(25_200n * 40n * GWEI + 5n);
  });

  test('follows a custom fee, whose level and quotes may be missing', () => {
    // With no quotes at all, the symbol has to come from the default for EVM networks.
    const custom = { selectedFeeLevel: 'custom' as const, networkFees: {} };
    const customGasParams = { gasPrice: 2n * GWEI };
    // 25200 gas at 2 gwei costs 50400 gwei, or 0.0000504 ETH, which the text shows as 0.000050.
    expect(price({ ...custom, customGasParams })).toMatchObject({
      cost: 25_200n * 2n * GWEI,
      costStr: '0.000050 ETH',
      maxFeePerGas: undefined,
    });
    // A custom level without prices gives no quote; it doesn't fall back to a preset.
    expect(price(custom)).toBeNull();
  });

  test('on Tron is the quoted cost, on Pi the price itself', () => {
    // The quotes hold just Ethereum here, which shows that Tron needs none.
    const tron = price({ network: Network.TRON, estimatedGas: 1_100_000n });
    expect(tron).toMatchObject({ level: 'fast', cost: 1_100_000n, costStr: '1.1 TRX' });
    // The estimate of 21000 gas is still in the input and must not multiply the price: 200000
    // units are 0.02 PI.
    const networkFees = { PI: quotes({ gasPrice: 200_000n, feeSymbol: 'PI' }) };
    const pi = price({ network: Network.PI, networkFees });
    expect(pi).toMatchObject({ cost: 200_000n, costStr: '0.0200000 PI' });
  });

  test('is unknown without gas or with a price of zero', () => {
    expect(price({ estimatedGas: undefined })).toBeNull();
    expect(price({ networkFees: { ETHEREUM: quotes({ maxFeePerGas: 0n }) } })).toBeNull();
  });

  test.each([
    ['1234.5678', '≈ $1,234.57'],
    ['0.005', '≈ $0.0050'],
    ['0.00005', '≈ $0.000050'],
    ['0', null],
    ['abc', null],
    [null, null],
  ])('for a coin worth %s shows %s', (nativeGasTokenPriceInUsd, text) => {
    // The fee is exactly one coin, so the text shows the coin's own price. A price of zero, an
    // unreadable one and null give no text.
    const fee = { feeCost: 10n ** 18n, nativeGasTokenPriceInUsd };
    expect(resolveNetworkFeeUsdApprox(fee)).toBe(text);
  });
});

test('an estimate waits for a recipient, but not for an amount', () => {
  const transfer = { network: Network.BSC, is_native: 0, tokenAddress: '0xa', decimals: 6 };
  const plan = (toAddress: string, sendAmount: string) =>
    resolveGasEstimatePlan({ ...transfer, toAddress, sendAmount });
  // The blank recipient decides, even though the amount is fine.
  expect(plan(' ', '1')).toEqual({ kind: 'erc20_skip' });
  // With 6 decimals the smallest unit is 0.000001, used in place of text that isn't a number.
  expect(plan('0xb', 'abc')).toEqual({ kind: 'erc20_estimate', uiAmountForEstimate: '0.000001' });
  expect(plan('0xb', ' 2.5 ')).toEqual({ kind: 'erc20_estimate', uiAmountForEstimate: '2.5' });
});

describe('the form', () => {
  // Answers each message with its own key, so the cases below can compare key names instead of
  // texts.
  const messages = new Proxy({} as Parameters<typeof validateSendForm>[0]['messages'], {
    get: (_, name) => name,
  });
  const units = (balance: bigint) => ({ balance, decimals: 18, uiBalance: '' });
  // The balance covers the send to the last wei: 10^18 for the amount, 10 for the fee and 5 for
  // the reserve make 10^18 + 15.
  const form: Parameters<typeof validateSendForm>[0] = {
    sendAmount: '1',
    transferToken: coin,
    fromAccount: {} as WalletAccountRow,
    network: Network.ETHEREUM,
    toAddress: '0xb',
    feeStatus: 'ready',
    feeResult: { level: 'fast', costStr: '', cost: 10n },
    balance: units(10n ** 18n + 15n),
    nativeGasBalance: undefined,
    nativeGasToken: coin,
    minimumReserve: 5n,
    messages,
  };
  // 1000000 base units are exactly one token with 6 decimals, and the gas balance is 10 wei, just
  // the fee. It is valid without the 5 wei of reserve, so a token send doesn't ask for that.
  const tokenForm = {
    ...form,
    transferToken: token,
    balance: units(1_000_000n),
    nativeGasBalance: { ui_balance: '0.00000000000000001' } as WalletTokenRow,
  };

  test('is valid when everything is paid for to the last unit', () => {
    expect(validateSendForm(form)).toEqual({ valid: true });
    expect(validateSendForm(tokenForm)).toEqual({ valid: true });
  });

  // Several cases break two things at once and so fix which message comes first. A bad amount is
  // told before a missing token, and a token balance one unit short is told even while gas is
  // still being estimated. A missing row for the gas coin means an unknown balance, but a row with
  // empty text means too little.
  test.each([
    ['invalidAmount', { ...form, sendAmount: 'abc', transferToken: null }],
    ['invalidAmount', { ...form, sendAmount: '0.0000000000000000001' }],
    ['missingToken', { ...form, transferToken: null, fromAccount: null }],
    ['missingRecipient', { ...form, toAddress: ' ' }],
    ['unableFetchBalance', { ...form, balance: undefined }],
    ['insufficientNativeWithGas', { ...form, balance: units(10n ** 18n + 14n) }],
    ['insufficientNativeWithGas', { ...form, feeStatus: 'insufficient-funds' as const }],
    ['insufficientGasBalance', { ...tokenForm, feeStatus: 'insufficient-funds' as const }],
    [
      'insufficientTokenForAmount',
      { ...tokenForm, sendAmount: '1.000001', feeStatus: 'estimating-gas' as const },
    ],
    ['unableFetchFee', { ...form, feeResult: undefined }],
    ['unableFetchBalance', { ...tokenForm, nativeGasBalance: undefined }],
    [
      'insufficientGasBalance',
      { ...tokenForm, nativeGasBalance: { ui_balance: '' } as WalletTokenRow },
    ],
  ])('tells %s', (message, input) => {
    expect(validateSendForm(input)).toEqual({ valid: false, message });
  });

  test('reads an amount as its chain does: Tron refuses what others cut', () => {
    // Seven decimals for a token with six: the EVM form accepts it, but Tron calls the amount
    // invalid.
    const precise = { ...tokenForm, sendAmount: '0.1234567' };
    expect(validateSendForm(precise)).toEqual({ valid: true });
    const onTron = { ...precise, network: Network.TRON };
    expect(validateSendForm(onTron)).toEqual({ valid: false, message: 'invalidAmount' });
  });
});

describe('the execution plan', () => {
  // The base case is a Tron token with 8 decimals, so the native case shows that TRX ignores them.
  const input: TransferPlanInput = {
    network: Network.TRON,
    is_native: false,
    contractAddress: 'T1',
    fromAddress: 'a',
    toAddress: 'b',
    sendAmount: '1.5',
    decimals: 8,
    estimatedGas: 0n,
    approvedFee: 5n,
  };
  // Has the form of an issuer key that the parser accepts: a G followed by 55 more characters.
  const issuer = `G${'A'.repeat(55)}`;

  test.each([
    [
      {},
      { kind: 'tron', approvedFee: 5n, params: { amount: 150_000_000n, contractAddress: 'T1' } },
    ],
    [{ is_native: true }, { kind: 'tron', params: { amount: 1_500_000n } }],
    [{ contractAddress: '' }, { kind: 'invalid' }],
    [{ approvedFee: undefined }, { kind: 'invalid' }],
    [{ network: Network.BTC }, { kind: 'invalid' }],
    [{ network: Network.BSC }, { kind: 'evm_token', params: { to: 'b', gas: 0n } }],
    [{ network: Network.SOLANA_DEVNET }, { kind: 'solana_token', params: { isMainnet: false } }],
    [
      { network: Network.PI, contractAddress: `usd:${issuer}` },
      { kind: 'pi_token', params: { approvedFee: 5n, assetCode: 'USD', assetIssuer: issuer } },
    ],
    [{ network: Network.PI, contractAddress: 'usd' }, { kind: 'invalid' }],
  ])('of case %#', (changes, plan) => {
    // Compares just the fields a case names, so a case needn't repeat the whole plan.
    expect(resolveTransferExecutionPlan({ ...input, ...changes })).toMatchObject(plan);
  });

  test('refuses a TRX amount finer than a sun', () => {
    // A tenth of a sun. The error comes out of the call itself, which is why it is wrapped in a
    // function.
    const tooFine = { ...input, is_native: true, sendAmount: '0.0000001' };
    expect(() => resolveTransferExecutionPlan(tooFine)).toThrow('TRON_AMOUNT_PRECISION');
  });
});

describe('the recipient’s risk', () => {
  // The mixed case is a checksum, which the steps below rely on.
  const address = '0x70997970C51812dc3A010C7d01b50e0d17dc79C8';
  const ask = (toAddress: string) =>
    loadAddressRiskWarning({
      aiTradingBetaEnabled: true,
      toAddress,
      network: Network.BSC,
      defaultWarningMessage: 'risky',
      signal: new AbortController().signal,
    });

  test('is asked for by the exact address, and only where it is one', async () => {
    // A risky answer without reasons makes the default message the expected warning.
    jest.mocked(checkAddressRisk).mockResolvedValue({
      risky: true,
      riskLevel: 'high',
      reasons: [],
      flags: [],
    });
    // Asked before the switch is turned on: the result is null although the mock would report a
    // risk.
    expect(await ask(address)).toBeNull();
    setChainSafetyEnabled(true);
    // Lower case without a prefix is accepted, and the request below carries the address with
    // prefix and checksum restored.
    expect(await ask(address.slice(2).toLowerCase())).toBe('risky');
    // One letter in the wrong case breaks the checksum, so no request is built.
    expect(await ask(address.replace('C8', 'c8'))).toBeNull();
    // A single call for three questions proves that the first and the third never reached the
    // service.
    expect(jest.mocked(checkAddressRisk).mock.calls).toEqual([
      [{ chain: '56', address }, expect.anything()],
    ]);
    // From here on the mock fails, and the failure must come out as null, not as a rejection.
    jest.mocked(checkAddressRisk).mockRejectedValue(new Error('down'));
    expect(await ask(address)).toBeNull();
    // Turned off again because the switch outlives this test.
    setChainSafetyEnabled(false);
  });
});
