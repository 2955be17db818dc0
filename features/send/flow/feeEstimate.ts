import { captureError } from '@/api/log/captureError';
import { Network } from '@/config/network';
import { isPi, isSolana } from '@/config/networkFamilies';
import { estimatePiMinimumReserveStroops } from '@/wallet/pi/fees';
import { loadSolanaChain } from '@/wallet/solana/loadSolanaChain';
import type { EstimatedGas, GasEstimateInput } from '../gas/estimatedGas';
import { loadEstimatedGas } from '../gas/loadEstimatedGas';
import type { FeeStatus } from '../rules/sendForm';

/** Without gas and without a problem, too little is typed yet. */
export interface FeeEstimate {
  gas?: bigint;
  /** Paid on top of the fee, in the smallest unit of the network's coin. */
  extraNativeFee?: bigint;
  /** What must stay in the sender's account. */
  minimumReserve?: bigint;
  problem?: FeeStatus;
}

/** What a transfer costs besides its amount. Never rejects; an aborted one ends early. */
export async function loadFeeEstimate(
  transfer: GasEstimateInput,
  signal: AbortSignal,
): Promise<FeeEstimate> {
  const estimate = await loadEstimatedGas(transfer);
  if (signal.aborted || estimate.kind === 'skip') return {};
  if (estimate.kind === 'unsupported') return { problem: 'unsupported' };
  if (estimate.kind === 'estimated') return addExtraCosts(transfer, estimate);

  const { reason: problem, error } = estimate;
  const { network, is_native, sendAmount } = transfer;
  captureError(error, { module: 'token-send', action: 'estimate-gas', network, reason: problem });
  const isTooMuch = problem === 'insufficient-funds' && is_native && sendAmount.trim() !== '';
  if (!isTooMuch) return { problem };
  // Whoever typed too much may ask for the maximum next, and that needs the fee.
  return { ...(await loadFeeEstimate({ ...transfer, sendAmount: '' }, signal)), problem };
}

async function addExtraCosts(
  transfer: GasEstimateInput,
  { gas, extraNativeFee = 0n, insufficientFunds }: EstimatedGas,
): Promise<FeeEstimate> {
  const { network } = transfer;
  try {
    const { rent = 0n, minimumReserve } = await loadExtraCosts(transfer);
    const problem = insufficientFunds ? 'insufficient-funds' : undefined;
    return { gas, extraNativeFee: extraNativeFee + rent, minimumReserve, problem };
  } catch (error) {
    captureError(error, { module: 'token-send', action: 'estimate-extra-fee', network });
    return { problem: 'extra-fee-error' };
  }
}

async function loadExtraCosts(
  transfer: GasEstimateInput,
): Promise<{ rent?: bigint; minimumReserve?: bigint }> {
  const { network, is_native, fromAddress, toAddress, contractAddress } = transfer;
  if (isPi(network) && is_native) {
    const query = { address: fromAddress, network };
    return { minimumReserve: await estimatePiMinimumReserveStroops(query) };
  }
  if (!isSolana(network)) return {};
  const solana = await loadSolanaChain();
  const client = solana.createSolanaClient(network !== Network.SOLANA_DEVNET);
  if (is_native) {
    const lamports = await solana.estimateSolAccountRentExemptLamports({ client });
    return { minimumReserve: BigInt(lamports) };
  }
  const ownerAddress = toAddress.trim();
  if (!ownerAddress) return {};
  const query = { client, ownerAddress, mintAddress: contractAddress };
  return { rent: BigInt(await solana.estimateAtaCreationRentLamports(query)) };
}
