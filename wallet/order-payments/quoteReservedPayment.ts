/*
 * Prices an order's payment and checks that the payer can afford it, then guards that price until
 * the signature. A quote is tied to the payer's address, the payment's fingerprint and a deadline;
 * `requireReservedPaymentQuote` tests these without a request, and `checkReservedPaymentQuote`
 * also asks the node for the nonce and the balances again. After each answer the scope is checked
 * before the answer is used, because the payer may have changed while it was awaited.
 */
import { BaseError, formatUnits, InsufficientFundsError } from 'viem';
import type { Network } from '@/config/network';
import { NetworkConfigs } from '@/config/networkConfigs';
import { clock } from '@/platform/clock/clock';
import { gasLimitWithHeadroom } from '@/wallet/evm/gasLimit';
import { isSameHex } from '@/wallet/evm/isSameHex';
import {
  failingAs,
  openPaymentNode,
  type PayerBalances,
  type PaymentNode,
  readNextNonce,
  readPayerBalances,
  readPaymentTerms,
} from './paymentNode';
import { areValidTerms, highestGasCost } from './paymentTransaction';
import { paymentUnits } from './paymentUnits';
import { ReservedPaymentFundingError } from './ReservedPaymentFundingError';
import {
  RESERVED_PAYMENT,
  type ReservedPaymentOrder,
  type ReservedPaymentQuote,
  type ReservedPaymentScope,
} from './reservedPayment';

/**
 * Counted from before the first request: if quoting takes 4 seconds, 86 are left.
 */
const QUOTE_LIFE_MS = 90_000;
const MAX_AMOUNT_LENGTH = 120;

type PayerScope = Pick<ReservedPaymentScope, 'address' | 'requireCurrent'>;

/**
 * Wraps only what the node answers, so errors of the scope and of the balances keep their own
 * codes. The gas estimate stays outside, as its cause must be looked at first.
 */
const rpc = failingAs('BOX_PAYMENT_RPC_UNAVAILABLE');

/** What the payment costs, and whether the payer has it. */
export async function quoteReservedPayment(
  scope: PayerScope,
  order: ReservedPaymentOrder,
): Promise<ReservedPaymentQuote> {
  const startedAt = clock.monotonicNow();
  const { intent, decimals } = order;
  const node = await connect(scope, order);
  const { network } = node;
  const balances = await rpc(readPayerBalances(node, intent));
  scope.requireCurrent();
  // Comes before the estimate, which would fail for a payer without the token and hide the reason.
  requireBalances(order, network, balances);
  const gas = await estimateGas(scope, order, node, balances);
  scope.requireCurrent();
  const { terms, additionalFee } = await rpc(readPaymentTerms(node, intent, gas));
  scope.requireCurrent();
  if (!areValidTerms(terms) || additionalFee < 0n) throw new Error('BOX_PAYMENT_FEE_INVALID');
  // An upper bound, not the likely charge: 60,000 gas at no more than 2 gwei makes 120,000 gwei,
  // plus what the network takes beyond gas.
  const feeWei = highestGasCost(terms) + additionalFee;
  requireBalances(order, network, balances, feeWei);

  // Freezing is shallow, so the terms are frozen separately: the nonce and prices behind the shown
  // fee can't change afterwards.
  const quote: ReservedPaymentQuote = Object.freeze({
    fingerprint: intent.fingerprint,
    terms: Object.freeze(terms),
    feeWei,
    estimatedFee: formatCoin(network, feeWei),
    nativeSymbol: NetworkConfigs[network].symbol,
    networkName: NetworkConfigs[network].fullName,
    tokenBalance: formatUnits(balances.token, decimals),
    nativeBalance: formatCoin(network, balances.native),
    expiresAt: startedAt + QUOTE_LIFE_MS,
  });
  // A slow node may have used up the quote's life already; then it is refused here rather than
  // handed out.
  requireReservedPaymentQuote(order, scope.address, quote);
  return quote;
}

/** Asks nobody: callers make it part of each scope check. */
export function requireReservedPaymentQuote(
  { intent }: ReservedPaymentOrder,
  address: string,
  { fingerprint, expiresAt }: ReservedPaymentQuote,
): void {
  // At the very moment of `expiresAt` the quote no longer holds.
  const holds =
    clock.monotonicNow() < expiresAt &&
    isSameHex(intent.from, address) &&
    intent.fingerprint === fingerprint;
  if (!holds) throw new Error('BOX_PAYMENT_QUOTE_CHANGED');
}

/** Right before signing: nothing that the payer did meanwhile may spoil the payment. */
export async function checkReservedPaymentQuote(
  scope: PayerScope,
  order: ReservedPaymentOrder,
  quote: ReservedPaymentQuote,
): Promise<void> {
  requireReservedPaymentQuote(order, scope.address, quote);
  const node = await connect(scope, order);
  const [nonce, balances] = await rpc(
    Promise.all([readNextNonce(node, order.intent), readPayerBalances(node, order.intent)]),
  );
  scope.requireCurrent();
  // Repeated because the quote may have run out while the node was answering.
  requireReservedPaymentQuote(order, scope.address, quote);
  // If the quote has nonce 7 and another payment has taken it since, the node now says 8; signing
  // with 7 would make the two compete.
  if (nonce !== quote.terms.nonce) throw new Error('BOX_PAYMENT_QUOTE_CHANGED');
  // Measured against the quoted fee, since its terms are the ones agreed to; prices aren't read
  // again.
  requireBalances(order, node.network, balances, quote.feeWei);
}

async function connect(
  { address, requireCurrent }: PayerScope,
  { intent }: ReservedPaymentOrder,
): Promise<PaymentNode> {
  requireCurrent();
  if (!isSameHex(intent.from, address)) throw new Error('BOX_PAYMENT_SCOPE_INVALID');
  return openPaymentNode(RESERVED_PAYMENT, { chainId: intent.chainId, requireCurrent }, rpc);
}

async function estimateGas(
  { requireCurrent }: PayerScope,
  order: ReservedPaymentOrder,
  { client, network }: PaymentNode,
  { native }: PayerBalances,
): Promise<bigint> {
  const { from, to, data, value } = order.intent;
  try {
    return gasLimitWithHeadroom(await client.estimateGas({ account: from, to, data, value }));
  } catch (cause) {
    // If the payer has moved on, that error goes first and the failed estimate no longer matters.
    requireCurrent();
    // viem wraps the node's error in others, so the shortage is searched for along the chain of
    // causes.
    const isShort =
      cause instanceof BaseError && cause.walk((e) => e instanceof InsufficientFundsError);
    if (isShort) throw gasInsufficient(order, network, native);
    throw new Error('BOX_PAYMENT_ESTIMATE_FAILED', { cause });
  }
}

/** Whoever lacks both hears of the token first. */
function requireBalances(
  order: ReservedPaymentOrder,
  network: Network,
  { native, token }: PayerBalances,
  feeWei?: bigint,
): void {
  const { amount, decimals, assetSymbol = 'USDT', intent } = order;
  // Compared in whole base units: "1.5" with 6 decimals needs 1,500,000, and a balance of
  // 1,499,999 is too little.
  const units = paymentUnits(amount, decimals, MAX_AMOUNT_LENGTH);
  if (units === null) throw new Error('BOX_PAYMENT_INTENT_INVALID');
  if (token < units) {
    throw new ReservedPaymentFundingError('BOX_PAYMENT_USDT_INSUFFICIENT', {
      networkName: NetworkConfigs[network].fullName,
      assetSymbol,
      available: formatUnits(token, decimals),
      required: amount,
      payerAddress: intent.from,
    });
  }
  // With no coins at all the fee can't be paid, whatever it will be; once it is known, a balance
  // of exactly the fee is enough.
  if (native === 0n || (feeWei !== undefined && native < feeWei)) {
    throw gasInsufficient(order, network, native, feeWei);
  }
}

function gasInsufficient(
  { intent }: ReservedPaymentOrder,
  network: Network,
  native: bigint,
  feeWei?: bigint,
): ReservedPaymentFundingError {
  return new ReservedPaymentFundingError('BOX_PAYMENT_GAS_INSUFFICIENT', {
    networkName: NetworkConfigs[network].fullName,
    assetSymbol: NetworkConfigs[network].symbol,
    available: formatCoin(network, native),
    ...(feeWei !== undefined && { required: formatCoin(network, feeWei) }),
    payerAddress: intent.from,
  });
}

function formatCoin(network: Network, wei: bigint): string {
  return formatUnits(wei, NetworkConfigs[network].decimals);
}
