/*
 * Prices a deposit and checks that the wallet can pay for it. A quote freezes the fee terms read
 * from the node together with the intent's fingerprint; later checks compare it with the current
 * record, the clock and the chain. Since the node reads take time, the scope is checked again
 * after them, and the quote's deadline both before and after. Changed terms, missing tokens and
 * missing gas money each have their own error code.
 */
import { formatUnits } from 'viem';
import { NetworkConfigs } from '@/config/networkConfigs';
import { clock } from '@/platform/clock/clock';
import { gasLimitWithHeadroom } from '@/wallet/evm/gasLimit';
import {
  failingAs,
  openPaymentNode,
  type PaymentNode,
  readAdditionalFee,
  readNextNonce,
  readPayerBalances,
  readPaymentTerms,
  readTokenBalance,
} from '@/wallet/order-payments/paymentNode';
import {
  areValidTerms,
  highestGasCost,
  type ReservedPaymentTerms,
} from '@/wallet/order-payments/paymentTransaction';
import {
  type PlatformUSDTDepositIntent,
  platformUSDTDepositIntent,
  requireDepositChain,
} from './platformUSDTDepositIntent';
import type {
  PlatformUSDTFundingPreview,
  PlatformUSDTFundingRecord,
} from './platformUSDTFundingRecords';

/** The first words of the codes that deposits fail with. */
export const USDT_DEPOSIT = 'TICKET_USDT_DEPOSIT';

/**
 * Runs from the start of quoting, not from its end, so the node reads are paid for out of these 90
 * seconds.
 */
const QUOTE_LIFE_MS = 90_000;
const MIN_GAS = 100_000n;

export interface PlatformUSDTDepositQuote {
  /** Of the intent. */
  readonly fingerprint: string;
  /** What will be signed, but for the nonce. */
  readonly terms: ReservedPaymentTerms;
  /** This and the balance are decimal texts. */
  readonly estimatedFee: string;
  readonly nativeSymbol: string;
  readonly networkName: string;
  readonly tokenBalance: string;
  /** On the monotonic clock. */
  readonly expiresAt: number;
}

interface PayerScope {
  address: string;
  requireCurrent: () => void;
}

const rpc = failingAs('TICKET_USDT_DEPOSIT_RPC_UNAVAILABLE');

/** The steps of one deposit share a node: which chain it serves is asked once. */
export function openDepositNode(requireCurrent: () => void, chainId: number): Promise<PaymentNode> {
  return openPaymentNode(USDT_DEPOSIT, { chainId, requireCurrent }, rpc);
}

/** What the wallet could deposit, as a decimal text. */
export async function fetchPlatformUSDTOnchainBalance(
  { address, requireCurrent }: PayerScope,
  preview: PlatformUSDTFundingPreview,
): Promise<string> {
  // The token is checked before a node is opened, so an unknown token contract fails without any
  // network read.
  const node = await openDepositNode(requireCurrent, requireDepositChain(preview));
  const balance = await rpc(readTokenBalance(node, preview.tokenAddress, address));
  requireCurrent();
  return formatUnits(balance, preview.tokenDecimals);
}

/** What the deposit costs, and whether the wallet has it. */
export async function quotePlatformUSDTDeposit(
  { address, requireCurrent }: PayerScope,
  record: PlatformUSDTFundingRecord,
): Promise<PlatformUSDTDepositQuote> {
  // Read before the first wait, so that the quote is never treated as fresher than its oldest
  // figure.
  const startedAt = clock.monotonicNow();
  const intent = platformUSDTDepositIntent(record, address);
  const { from, to, data, value } = intent;
  const node = await openDepositNode(requireCurrent, intent.chainId);
  const { network, client } = node;
  const balances = await rpc(readPayerBalances(node, intent));
  requireCurrent();
  // Has to come before the gas estimate: the node simulates the transfer, and one that exceeds the
  // token balance would fail there and look like a node error.
  if (balances.token < intent.amount) throw balanceInsufficient();
  const estimate = await rpc(client.estimateGas({ account: from, to, data, value }));
  requireCurrent();
  const limit = gasLimitWithHeadroom(estimate);
  // The floor applies after the headroom: a limit of 70,000 is raised to 100,000, while 130,000
  // stays as it is.
  const gas = limit < MIN_GAS ? MIN_GAS : limit;
  const { terms, additionalFee } = await rpc(readPaymentTerms(node, intent, gas));
  requireCurrent();
  const fee = requireFee(terms, additionalFee, balances.native);

  const { symbol, fullName, decimals } = NetworkConfigs[network];
  // Object.freeze is shallow, so the terms are frozen separately; otherwise they could change
  // after the user has seen the fee.
  const quote: PlatformUSDTDepositQuote = Object.freeze({
    fingerprint: intent.fingerprint,
    terms: Object.freeze(terms),
    estimatedFee: formatUnits(fee, decimals),
    nativeSymbol: symbol,
    networkName: fullName,
    tokenBalance: formatUnits(balances.token, record.tokenDecimals),
    expiresAt: startedAt + QUOTE_LIFE_MS,
  });
  // Throws if the reads above outlasted the quote's life.
  requirePlatformUSDTDepositQuote(record, address, quote);
  return quote;
}

export function requirePlatformUSDTDepositQuote(
  record: PlatformUSDTFundingRecord,
  address: string,
  { fingerprint, expiresAt }: PlatformUSDTDepositQuote,
): void {
  // Expiry is tested first, so an expired quote reports a changed quote even if the record can no
  // longer be paid. While the quote is in time, such a record makes the intent itself throw its
  // own error.
  const holds =
    clock.monotonicNow() < expiresAt &&
    platformUSDTDepositIntent(record, address).fingerprint === fingerprint;
  if (!holds) throw quoteChanged();
}

/** Once the user has agreed, and before the key is opened. */
export async function checkPlatformUSDTDepositQuote(
  { address, requireCurrent }: PayerScope,
  node: PaymentNode,
  record: PlatformUSDTFundingRecord,
  quote: PlatformUSDTDepositQuote,
): Promise<void> {
  // Done before the reads to spare them for a dead quote, and again afterwards because the quote
  // can expire while they run.
  requirePlatformUSDTDepositQuote(record, address, quote);
  const intent = platformUSDTDepositIntent(record, address);
  await checkPlatformUSDTDepositFunds(node, intent, quote.terms);
  requireCurrent();
  requirePlatformUSDTDepositQuote(record, address, quote);
}

/** Whether the wallet can still pay on these terms. */
export async function checkPlatformUSDTDepositFunds(
  node: PaymentNode,
  intent: PlatformUSDTDepositIntent,
  terms: ReservedPaymentTerms,
): Promise<void> {
  const [nonce, { token, native }, additionalFee] = await rpc(
    Promise.all([
      readNextNonce(node, intent),
      readPayerBalances(node, intent),
      readAdditionalFee(node, intent, terms.gas),
    ]),
  );
  // Another nonce means that the account's transactions have moved on since the quote. The quoted
  // nonce would then be taken already or leave a gap, so a new quote is needed.
  if (nonce !== terms.nonce) throw quoteChanged();
  if (token < intent.amount) throw balanceInsufficient();
  // Sets the quoted gas terms against the additional fee and native balance of this moment. Only
  // the throw matters here, not the returned fee.
  requireFee(terms, additionalFee, native);
}

/** The most that the deposit costs, in wei. */
function requireFee(terms: ReservedPaymentTerms, additionalFee: bigint, native: bigint): bigint {
  if (!areValidTerms(terms) || additionalFee < 0n) {
    throw new Error('TICKET_USDT_DEPOSIT_QUOTE_INVALID');
  }
  const fee = highestGasCost(terms) + additionalFee;
  // A balance equal to the fee is enough: with a gas cost of 300 and an additional fee of 20, a
  // balance of 320 passes and 319 throws.
  if (native < fee) throw new Error('TICKET_USDT_DEPOSIT_GAS_INSUFFICIENT');
  return fee;
}

function balanceInsufficient(): Error {
  return new Error('TICKET_USDT_DEPOSIT_BALANCE_INSUFFICIENT');
}

function quoteChanged(): Error {
  return new Error('TICKET_USDT_DEPOSIT_QUOTE_CHANGED');
}
