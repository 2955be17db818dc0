/*
 * Checks how quotes are priced and how typed fees are read, refused and prefilled. Small builders
 * supply a transaction, a quote and form texts with defaults, so that each case states just what
 * matters to it. The formatting comes from the sample helpers in the testing folder, and the
 * expected strings depend on their rounding.
 */
import { Network } from '@/config/network';
import type { NetworkFees, TransferFee } from '@/wallet/transferFee';
import { feeHelpers } from '../testing/feeHelpers';
import {
  type CustomFeeInputs,
  EMPTY_FEE_INPUTS,
  prefillCustomFee,
  readCustomFee,
} from './customFee';
import { type FeeTransaction, priceQuote } from './feeCost';

const GWEI = 10n ** 9n;

/**
 * Gas defaults to 21,000; passing estimatedGas: undefined in rest removes it, as the spread comes
 * last.
 */
const on = (network: Network, rest: Partial<FeeTransaction> = {}): FeeTransaction => ({
  network,
  feeHelpers,
  estimatedGas: 21_000n,
  ...rest,
});
const quote = (feeSymbol: string, prices: Partial<TransferFee>): TransferFee => ({
  level: 'fast',
  estimatedTime: 30,
  feeSymbol,
  ...prices,
});
const typed = (inputs: Partial<CustomFeeInputs>) => ({ ...EMPTY_FEE_INPUTS, ...inputs });

const eth = quote('ETH', { maxFeePerGas: 30n * GWEI });
const sol = quote('SOL', { maxFeePerGas: 1000n });
const pi = quote('PI', { gasPrice: 200_000n, maxFeePerGas: 200_000n });

// With a final limit, 21,000 gas × 30 gwei is 0.00063 ETH. Headroom raises the gas to 25,200,
// hence 0.000756. On Solana, 200,000 units × 1,000 / 1,000,000 gives 200 lamports, plus the base
// 5,000: 5,200, shown as 0.000005 SOL. Pi's price is taken as the whole cost, yet still needs an
// estimate to be present.
test.each([
  ['a fixed gas limit', on(Network.ETHEREUM, { gasLimitIsFinal: true }), eth, '0.000630 ETH'],
  ['an estimate, with headroom', on(Network.ETHEREUM), eth, '0.000756 ETH'],
  ['a gas price alone', on(Network.BSC), quote('BNB', { gasPrice: GWEI }), '0.000025 BNB'],
  ['compute units', on(Network.SOLANA, { estimatedGas: 200_000n }), sol, '0.000005 SOL'],
  [
    'an extra fee',
    on(Network.SOLANA, { estimatedGas: 200_000n, extraNativeFee: 2_000_000n }),
    sol,
    '0.002005 SOL',
  ],
  ['the whole fee in the quote', on(Network.PI), pi, '0.0200000 PI'],
  ['no estimate', on(Network.PI, { estimatedGas: undefined }), pi, ''],
  ['no quote', on(Network.ETHEREUM), undefined, ''],
])('the cost with %s', (_, transaction, fee, costStr) => {
  expect(priceQuote(transaction, fee).costStr).toBe(costStr);
});

type Refusal = [Network, Partial<CustomFeeInputs>, string];

describe('a typed fee', () => {
  // Only the average level is given, as its priority fee is the suggestion used for a blank field.
  const quotes: NetworkFees = { average: quote('ETH', { maxPriorityFeePerGas: 3n * GWEI }) };

  // A blank priority takes the suggested 3 gwei, or the maximum where that is lower, as with 1
  // gwei. A typed "0" is kept as zero, and blanks around a number are ignored.
  test.each([
    ['30', '', 30n * GWEI, 3n * GWEI],
    ['1', '', GWEI, GWEI],
    [' 1.5 ', '0', 1_500_000_000n, 0n],
  ])('of at most "%s" with priority "%s"', (maxGwei, priorityGwei, max, priority) => {
    const fee = readCustomFee(on(Network.ETHEREUM), quotes, typed({ maxGwei, priorityGwei }));
    expect(fee).toMatchObject({
      level: 'custom',
      maxFeePerGas: max,
      maxPriorityFeePerGas: priority,
      cost: 25_200n * max,
    });
  });

  // The comma and the exponent form are refused rather than reinterpreted.
  test.each<Refusal>([
    [Network.ETHEREUM, { maxGwei: '3', priorityGwei: '5' }, 'web3.fee.customPriorityExceedsMax'],
    ...['', '0', '-1', '1,5', '1e3', 'abc'].map(
      (maxGwei): Refusal => [Network.ETHEREUM, { maxGwei }, 'web3.fee.customInvalidGwei'],
    ),
    ...['', '0', '1.5'].map(
      (solanaPrice): Refusal => [
        Network.SOLANA,
        { solanaPrice },
        'web3.fee.customInvalidSolanaPrice',
      ],
    ),
    [Network.PI, {}, 'web3.fee.customUnsupported'],
  ])('is refused on %s: %j', (network, inputs, reason) => {
    expect(readCustomFee(on(network), quotes, typed(inputs))).toBe(reason);
  });

  test('needs a gas estimate to be priced', () => {
    const transaction = on(Network.ETHEREUM, { estimatedGas: undefined });
    // The typed price is valid, so the missing estimate is the sole reason for refusal.
    expect(readCustomFee(transaction, quotes, typed({ maxGwei: '30' }))).toBe(
      'web3.fee.customNeedGasEstimate',
    );
  });

  test.each([
    [1_500_000_000n, '1.5'],
    [20n * GWEI, '20'],
    [123_456_789n, '0.123457'],
  ])('starts from %s wei as "%s"', (maxFeePerGas, maxGwei) => {
    // The priority stays blank although the average quote has one.
    const start = prefillCustomFee(on(Network.ETHEREUM), quotes, { maxFeePerGas });
    expect(start).toEqual({ maxGwei, priorityGwei: '' });
  });
});
