import { formatUnits } from 'viem';
import { NetworkConfigs } from '@/config/networkConfigs';
import {
  type SocialWalletDepositIntent,
  socialWalletDepositIntent,
} from '@/im/model/money/depositIntent';
import type { SocialWalletDepositRecord } from '@/im/model/money/depositRecord';
import {
  requireSocialWalletExecutionPolicy,
  SOCIAL_WALLET_ASSETS,
} from '@/im/model/money/socialWalletPolicy';
import { clock } from '@/platform/clock/clock';
import { gasLimitWithHeadroom } from '@/wallet/evm/gasLimit';
import {
  failingAs,
  openPaymentNode,
  type PayerBalances,
  type PaymentNode,
  readAdditionalFee,
  readNextNonce,
  readPayerBalances,
  readPaymentTerms,
} from '@/wallet/order-payments/paymentNode';
import {
  areValidTerms,
  highestGasCost,
  type ReservedPaymentTerms,
} from '@/wallet/order-payments/paymentTransaction';
import type { WalletAuthorizationScope } from '@/wallet/signing/walletAuthorization';

/** The first words of the codes that deposits fail with. */
export const SOCIAL_WALLET_DEPOSIT = 'SOCIAL_WALLET_DEPOSIT';

const QUOTE_LIFE_MS = 90_000;
export const MIN_GAS = 100_000n;

/** Who pays, for as long as nothing about that has changed. */
export type SocialWalletDepositScope = WalletAuthorizationScope;

export interface SocialWalletDepositQuote {
  /** Of the intent. */
  readonly fingerprint: string;
  /** What will be signed. */
  readonly terms: ReservedPaymentTerms;
  /** This and the balance are decimal texts. */
  readonly estimatedFee: string;
  readonly nativeSymbol: string;
  readonly networkName: string;
  readonly tokenBalance: string;
  /** On the monotonic clock. */
  readonly expiresAt: number;
}

export const askDepositNode = failingAs('SOCIAL_WALLET_DEPOSIT_RPC_UNAVAILABLE');

/** The steps of one deposit share a node: which chain it serves is asked once. */
export function openDepositNode(requireCurrent: () => void): Promise<PaymentNode> {
  const { chainId } = requireSocialWalletExecutionPolicy();
  return openPaymentNode(SOCIAL_WALLET_DEPOSIT, { chainId, requireCurrent }, askDepositNode);
}

/** What the deposit costs, and whether the wallet has it. */
export async function quoteSocialWalletDeposit(
  { address, requireCurrent }: SocialWalletDepositScope,
  node: PaymentNode,
  record: SocialWalletDepositRecord,
): Promise<SocialWalletDepositQuote> {
  const startedAt = clock.monotonicNow();
  const intent = socialWalletDepositIntent(record, address);
  const { from, to, data, value } = intent;
  const balances = await askDepositNode(readPayerBalances(node, intent));
  requireCurrent();
  if (balances.token < intent.amount) throw balanceInsufficient();
  const call = { account: from, to, data, value };
  const limit = gasLimitWithHeadroom(await askDepositNode(node.client.estimateGas(call)));
  requireCurrent();
  const gas = limit < MIN_GAS ? MIN_GAS : limit;
  const { terms, additionalFee } = await askDepositNode(readPaymentTerms(node, intent, gas));
  requireCurrent();
  const fee = requireFunds(intent, balances, terms, additionalFee);

  const { symbol, fullName, decimals } = NetworkConfigs[node.network];
  const quote: SocialWalletDepositQuote = Object.freeze({
    fingerprint: intent.fingerprint,
    terms: Object.freeze(terms),
    estimatedFee: formatUnits(fee, decimals),
    nativeSymbol: symbol,
    networkName: fullName,
    tokenBalance: formatUnits(balances.token, SOCIAL_WALLET_ASSETS[intent.asset].chainDecimals),
    expiresAt: startedAt + QUOTE_LIFE_MS,
  });
  requireSocialWalletDepositQuote(intent, quote);
  return quote;
}

/** Asks nobody: it is part of each check on the way to the signature. */
export function requireSocialWalletDepositQuote(
  intent: SocialWalletDepositIntent,
  { fingerprint, expiresAt }: SocialWalletDepositQuote,
): void {
  const holds = clock.monotonicNow() < expiresAt && intent.fingerprint === fingerprint;
  if (!holds) throw quoteChanged();
}

/** Whether the wallet can still pay on these terms. */
export async function checkSocialWalletDepositFunds(
  node: PaymentNode,
  intent: SocialWalletDepositIntent,
  terms: ReservedPaymentTerms,
): Promise<void> {
  const [nonce, balances, additionalFee] = await askDepositNode(
    Promise.all([
      readNextNonce(node, intent),
      readPayerBalances(node, intent),
      readAdditionalFee(node, intent, terms.gas),
    ]),
  );
  if (nonce !== terms.nonce) throw quoteChanged();
  requireFunds(intent, balances, terms, additionalFee);
}

/** The most that the network takes, in wei. What is paid in coins comes on top of it. */
function requireFunds(
  { amount, value }: SocialWalletDepositIntent,
  { token, native }: PayerBalances,
  terms: ReservedPaymentTerms,
  additionalFee: bigint,
): bigint {
  if (token < amount) throw balanceInsufficient();
  if (!areValidTerms(terms) || additionalFee < 0n) {
    throw new Error('SOCIAL_WALLET_DEPOSIT_QUOTE_INVALID');
  }
  const fee = highestGasCost(terms) + additionalFee;
  if (native < fee + value) throw gasInsufficient();
  return fee;
}

export function balanceInsufficient(): Error {
  return new Error('SOCIAL_WALLET_DEPOSIT_BALANCE_INSUFFICIENT');
}

export function gasInsufficient(): Error {
  return new Error('SOCIAL_WALLET_DEPOSIT_GAS_INSUFFICIENT');
}

function quoteChanged(): Error {
  return new Error('SOCIAL_WALLET_DEPOSIT_QUOTE_CHANGED');
}
