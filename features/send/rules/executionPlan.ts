/*
 * Turns the chain-neutral description of a send into the parameters that one chain's client takes.
 * The network's family picks a planner, and the planner tells the network's own coin from a token
 * by is_native. Missing data that a planner checks for gives the kind "invalid", while a Tron
 * amount that can't be converted throws. Amounts stay text in whole tokens except on Tron, where
 * they are converted to base units here.
 */
import { Network } from '@/config/network';
import { isEvm, isPi, isSolana, isTron } from '@/config/networkFamilies';
import { parsePiAssetAddress } from '@/wallet/pi/assetAddress';
import { parseTronAmount, TRX_DECIMALS } from '@/wallet/tron/amount';
import type { FeePrices } from '../fees/baseFeeQuote';

/** A send as the form describes it, the same for every chain. */
export interface TransferPlanInput extends FeePrices {
  network: Network;
  is_native: boolean;
  /** A contract, a mint, or an asset of Pi written "CODE:ISSUER". */
  contractAddress: string;
  fromAddress: string;
  toAddress: string;
  /** In whole tokens. */
  sendAmount: string;
  decimals: number;
  /** Gas or compute units. */
  estimatedGas?: bigint;
  /** What the user agreed to pay for it, in the smallest unit of the network's coin. */
  approvedFee?: bigint;
}

interface EvmParams extends FeePrices {
  network: Network;
  to: string;
  uiAmount: string;
  gas?: bigint;
}

interface SolanaParams extends Pick<FeePrices, 'maxFeePerGas' | 'maxPriorityFeePerGas'> {
  toAddress: string;
  uiAmount: string;
  computeUnitLimit?: bigint;
  isMainnet: boolean;
}

interface PiParams {
  network: Network;
  toAddress: string;
  uiAmount: string;
  approvedFee: bigint;
}

interface TronParams {
  network: Network;
  fromAddress: string;
  toAddress: string;
  /** Base units. */
  amount: bigint;
  /**
   * Undefined for TRX itself, set for a token.
   */
  contractAddress?: string;
}

/** What the client of one chain is told to do. */
export type TransferExecutionPlan =
  | { kind: 'tron'; approvedFee: bigint; params: TronParams }
  | { kind: 'evm_native'; params: EvmParams }
  | { kind: 'evm_token'; params: EvmParams & { contractAddress: string; decimals: number } }
  | { kind: 'solana_native'; params: SolanaParams }
  | { kind: 'solana_token'; params: SolanaParams & { mintAddress: string; decimals: number } }
  | { kind: 'pi_native'; params: PiParams }
  | { kind: 'pi_token'; params: PiParams & { assetCode: string; assetIssuer: string } }
  | { kind: 'invalid' };

const INVALID = { kind: 'invalid' } as const;

/** Fails only for an amount that Tron can't take. */
export function resolveTransferExecutionPlan(input: TransferPlanInput): TransferExecutionPlan {
  // A network outside these families, such as Network.BTC, ends as "invalid" and doesn't throw.
  const { network } = input;
  if (isTron(network)) return planTron(input);
  if (isEvm(network)) return planEvm(input);
  if (isSolana(network)) return planSolana(input);
  return isPi(network) ? planPi(input) : INVALID;
}

function planTron(input: TransferPlanInput): TransferExecutionPlan {
  const { network, fromAddress, toAddress, approvedFee } = input;
  // Undefined means the coin, while an empty string means a token whose contract is missing. The
  // check below refuses just the latter.
  const contractAddress = input.is_native ? undefined : input.contractAddress;
  // A fee of 0n passes; an unknown or negative one doesn't.
  if (approvedFee === undefined || approvedFee < 0n || contractAddress === '') return INVALID;
  // The decimals of the input don't count for the coin. With decimals of 8, "1.5" of a token is
  // 150000000 base units, but "1.5" TRX is 1500000 sun.
  const decimals = input.is_native ? TRX_DECIMALS : input.decimals;
  // Throws for an amount finer than the smallest unit, such as 0.0000001 TRX, so callers need to
  // handle an error besides "invalid".
  const amount = parseTronAmount(input.sendAmount, decimals);
  const params = { network, fromAddress, toAddress, amount, contractAddress };
  return { kind: 'tron', approvedFee, params };
}

function planEvm(input: TransferPlanInput): TransferExecutionPlan {
  const { contractAddress, decimals, gasPrice, maxFeePerGas, maxPriorityFeePerGas } = input;
  // The gas is the bare estimate, passed on without headroom; undefined prices and a gas of 0n go
  // through as they are.
  const params = {
    network: input.network,
    to: input.toAddress,
    uiAmount: input.sendAmount,
    gas: input.estimatedGas,
    gasPrice,
    maxFeePerGas,
    maxPriorityFeePerGas,
  };
  // For the coin, contract address and decimals are dropped, so whatever they hold has no effect.
  if (input.is_native) return { kind: 'evm_native', params };
  return { kind: 'evm_token', params: { ...params, contractAddress, decimals } };
}

function planSolana(input: TransferPlanInput): TransferExecutionPlan {
  const { contractAddress: mintAddress, decimals, maxFeePerGas, maxPriorityFeePerGas } = input;
  // The Solana client gets no network, just this flag: every Solana network but the devnet counts
  // as mainnet.
  const params = {
    toAddress: input.toAddress,
    uiAmount: input.sendAmount,
    computeUnitLimit: input.estimatedGas,
    maxFeePerGas,
    maxPriorityFeePerGas,
    isMainnet: input.network !== Network.SOLANA_DEVNET,
  };
  if (input.is_native) return { kind: 'solana_native', params };
  return { kind: 'solana_token', params: { ...params, mintAddress, decimals } };
}

function planPi(input: TransferPlanInput): TransferExecutionPlan {
  const { network, toAddress, sendAmount: uiAmount, approvedFee } = input;
  // Pi needs the approved fee in its parameters, for the coin and for assets alike.
  if (approvedFee === undefined) return INVALID;
  const params = { network, toAddress, uiAmount, approvedFee };
  if (input.is_native) return { kind: 'pi_native', params };
  // The text must hold both parts: "usd:ISSUER" with a well-formed issuer gives the code "USD",
  // while a bare "usd" gives "invalid".
  const asset = parsePiAssetAddress(input.contractAddress);
  if (!asset) return INVALID;
  return {
    kind: 'pi_token',
    params: { ...params, assetCode: asset.code, assetIssuer: asset.issuer },
  };
}
