import { formatUnits, type Hex } from 'viem';
import { NetworkConfigs } from '@/config/networkConfigs';
import { clock } from '@/platform/clock/clock';
import type { EvmClient } from '@/wallet/evm/client';
import { PaymentKind, recoveryPaymentProduct } from '@/wallet/order-payments/paymentData';
import { requireTransactionHash } from './nodeRecords';
import { type PendingEvmTransaction, parsePending } from './pendingTransaction';
import { readKnownHashes } from './readKnownHashes';
import { recoveryClient } from './recoveryClient';
import { requireRecoveryFeeBudget, requireRecoveryFeeNetwork } from './recoveryFees';
import type { EvmRecoveryScope } from './recoveryScope';
import { applyRecoveryFeeBaselines, type RecoveryFeeTerms, recoveryTerms } from './recoveryTerms';
import { type RecoveryAction, recoveryTransaction } from './recoveryTransaction';
import { requireFreshRecovery } from './requireFreshRecovery';
import { requireSigned } from './requireSigned';

const LIFETIME_MS = 90_000;
const CANCEL_GAS = 21_000n;

/** A priced replacement. Frozen: what the user confirmed is what gets signed. */
export interface EvmRecoveryQuote {
  /** Of the transaction to replace. */
  readonly txHash: Hex;
  readonly action: RecoveryAction;
  readonly nonce: number;
  readonly gas: bigint;
  readonly terms: Readonly<RecoveryFeeTerms>;
  /** The most that the replacement can cost, in the native coin. */
  readonly estimatedFee: string;
  readonly nativeSymbol: string;
  /** Milliseconds since the Unix epoch. */
  readonly expiresAt: number;
  readonly original: Readonly<PendingEvmTransaction>;
}

/** For whom each quote was issued. A copy of a quote isn't listed, and so can't be used. */
const owners = new WeakMap<EvmRecoveryQuote, string>();

/** The baselines are the terms of earlier replacements of the nonce. */
export async function quoteEvmTransactionRecovery(
  scope: EvmRecoveryScope,
  txHash: string,
  action: RecoveryAction,
  baselines: readonly RecoveryFeeTerms[] = [],
): Promise<EvmRecoveryQuote> {
  requireRecoveryFeeNetwork(scope);
  const original = await readStuckTransaction(scope, requireTransactionHash(txHash));
  const client = await requireFreshRecovery(scope, original);
  requirePayable(scope, original, action);
  const networkFee = await readNetworkFee(client, original);
  scope.requireCurrent();

  const terms = applyRecoveryFeeBaselines(recoveryTerms(original, networkFee), baselines);
  const gas = action === 'cancel' ? CANCEL_GAS : original.gas;
  const request = recoveryTransaction(original, action, gas, terms);
  const fee = await requireRecoveryFeeBudget(scope, request);
  await requireFreshRecovery(scope, original);

  const { decimals, symbol } = NetworkConfigs[scope.network];
  const quote = freezeAll<EvmRecoveryQuote>({
    txHash: original.hash,
    action,
    nonce: original.nonce,
    gas,
    terms,
    estimatedFee: formatUnits(fee, decimals),
    nativeSymbol: symbol,
    expiresAt: clock.now() + LIFETIME_MS,
    original,
  });
  owners.set(quote, describeOwner(scope));
  return quote;
}

/** Only a quote's own scope may use it, the funds session included, and only while it is valid. */
export function requireIssuedRecoveryQuote(scope: EvmRecoveryScope, quote: EvmRecoveryQuote): void {
  scope.requireCurrent();
  if (owners.get(quote) !== describeOwner(scope) || clock.now() >= quote.expiresAt) {
    throw new Error('RECOVERY_QUOTE_EXPIRED');
  }
}

async function readStuckTransaction(
  scope: EvmRecoveryScope,
  hash: Hex,
): Promise<PendingEvmTransaction> {
  const { client, chainId, address } = await recoveryClient(scope);
  const { transaction, receipt } = await readKnownHashes(scope, client, chainId)(hash);
  if (receipt) throw new Error('NONCE_ALREADY_CONFIRMED');
  if (!transaction) throw new Error('RECOVERY_TRANSACTION_NOT_FOUND');
  const original = parsePending(transaction, chainId, address);
  if (original.hash !== hash) throw new Error('RECOVERY_HASH_MISMATCH');
  await requireSigned(original, transaction);
  return original;
}

/** Only the services of two payment kinds follow a payment to its replacement. */
function requirePayable(
  { funding }: EvmRecoveryScope,
  { input }: PendingEvmTransaction,
  action: RecoveryAction,
): void {
  const kind = recoveryPaymentProduct(input);
  if (kind === null) return;
  if (kind === PaymentKind.Box || kind === PaymentKind.UsdtDeposit) {
    if (!funding?.accessToken || !funding.userId)
      throw new Error('RECOVERY_FUNDING_LOGIN_REQUIRED');
  } else if (action === 'accelerate') {
    throw new Error('RECOVERY_PAYMENT_UNSUPPORTED');
  }
}

async function readNetworkFee(
  client: EvmClient,
  { type }: PendingEvmTransaction,
): Promise<RecoveryFeeTerms> {
  if (type === 'legacy') {
    // Two and a half times the usual price, rounded up.
    return { type, gasPrice: (5n * (await client.getGasPrice()) + 1n) / 2n };
  }
  const { maxFeePerGas, maxPriorityFeePerGas } = await client.estimateFeesPerGas();
  return { type, maxFeePerGas, maxPriorityFeePerGas };
}

function describeOwner({
  walletId,
  accountId,
  address,
  network,
  funding,
}: EvmRecoveryScope): string {
  return JSON.stringify([
    walletId,
    accountId,
    address.toLowerCase(),
    network,
    funding?.baseUrl,
    funding?.userId,
    funding?.accessToken,
  ]);
}

function freezeAll<T extends object>(value: T): T {
  for (const part of Object.values(value)) {
    if (typeof part === 'object' && part !== null) freezeAll(part);
  }
  return Object.freeze(value);
}
