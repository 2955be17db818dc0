import { type Address, erc20Abi, getAddress, type Hex } from 'viem';
import type { Network } from '@/config/network';
import { networkIdToNetwork } from '@/config/networkConfigs';
import { estimateEvmAdditionalFee } from '@/wallet/evm/additionalFee';
import { createEvmClient, type EvmClient } from '@/wallet/evm/client';
import { completeGasPrices } from '@/wallet/evm/gasPrices';
import { readEvmNonces } from '@/wallet/evm/readEvmNonces';
import { paymentError } from './paymentError';
import type { PaymentIntent, ReservedPaymentTerms } from './paymentTransaction';

/** The node that a payment's chain is asked through; requests of one turn go out together. */
export interface PaymentNode {
  network: Network;
  client: EvmClient;
  /** Throws once whoever asks is no longer concerned. */
  requireCurrent: () => void;
}

/** Gives what a node fails with another form; other failures never pass through it. */
export type AskNode = <Answer>(answer: Promise<Answer>) => Promise<Answer>;

/** Everything that the node can't tell fails with this code. */
export function failingAs(code: string): AskNode {
  return (answer) =>
    answer.catch((cause) => {
      throw new Error(code, { cause });
    });
}

export async function openPaymentNode(
  family: string,
  { chainId, requireCurrent }: { chainId: number; requireCurrent: () => void },
  ask: AskNode = (answer) => answer,
): Promise<PaymentNode> {
  requireCurrent();
  const network = networkIdToNetwork(chainId);
  if (!network) throw paymentError(family, 'CHAIN_UNSUPPORTED');
  const client = await ask(createEvmClient(network, { batch: true }));
  requireCurrent();
  const served = await ask(client.getChainId());
  requireCurrent();
  if (served !== chainId) throw paymentError(family, 'CHAIN_MISMATCH');
  return { network, client, requireCurrent };
}

export interface PayerBalances {
  /** In wei. */
  native: bigint;
  /** Of what is paid with, in base units. */
  token: bigint;
}

/** What the payer holds once all that waits is mined. */
export async function readPayerBalances(
  node: PaymentNode,
  { from, to, data }: PaymentIntent,
): Promise<PayerBalances> {
  const coins = node.client.getBalance({ address: from, blockTag: 'pending' });
  const isPaidInCoins = data === '0x';
  const [native, token] = await Promise.all([
    coins,
    isPaidInCoins ? coins : readTokenBalance(node, to, from),
  ]);
  return { native, token };
}

export function readTokenBalance(
  { client }: PaymentNode,
  token: Address,
  owner: string,
): Promise<bigint> {
  return client.readContract({
    address: token,
    abi: erc20Abi,
    functionName: 'balanceOf',
    args: [getAddress(owner)],
    blockTag: 'pending',
  });
}

/** `own` is a signed payment that asks for itself: it doesn't stand in its own way. */
export async function readNextNonce(
  { client }: PaymentNode,
  { from }: PaymentIntent,
  own?: Hex,
): Promise<number> {
  return (await readEvmNonces(client, from, own)).next;
}

/** What the network charges beyond gas, in wei. `gas` is the limit that will be signed. */
export function readAdditionalFee(
  { network }: PaymentNode,
  { from, to, data, value }: PaymentIntent,
  gas: bigint,
): Promise<bigint> {
  const call = { network, account: from, to, data, value, gas, gasLimitIsFinal: true };
  return estimateEvmAdditionalFee(call);
}

export async function readPaymentTerms(
  node: PaymentNode,
  intent: PaymentIntent,
  gas: bigint,
): Promise<{ terms: ReservedPaymentTerms; additionalFee: bigint }> {
  const [nonce, additionalFee, prices] = await Promise.all([
    readNextNonce(node, intent),
    readAdditionalFee(node, intent, gas),
    completeGasPrices(node.client, node.network, {}),
  ]);
  return { terms: { nonce, gas, ...prices }, additionalFee };
}
