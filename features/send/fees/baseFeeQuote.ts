/*
 * Reads the current price of a transfer by one path per chain family and returns it in the shape
 * that the fee levels are scaled from. The EVM and Pi modules are imported when first needed. A
 * Solana fee request that fails ends in a default price, while errors of the EVM path reach the
 * caller.
 */
import { Network } from '@/config/network';
import { isEvm, isPi, isSolana } from '@/config/networkFamilies';
import { loadSolanaChain } from '@/wallet/solana/loadSolanaChain';
import type { TransferFee } from '@/wallet/transferFee';

export type FeePrices = Pick<TransferFee, 'gasPrice' | 'maxFeePerGas' | 'maxPriorityFeePerGas'>;

const DEFAULT_PRIORITY_PRICE = 105n;

/** What the network asks for right now. Nothing where a transfer is priced only as a whole. */
export async function readBaseFeeQuote(network: Network): Promise<FeePrices | undefined> {
  if (isEvm(network)) return readEvmPrices(network);
  if (isSolana(network)) {
    const price = await readSolanaPriorityPrice(network);
    return { gasPrice: price, maxFeePerGas: price, maxPriorityFeePerGas: price };
  }
  if (isPi(network)) {
    const { estimatePiTransferFee } = await import('@/wallet/pi/fees');
    const fee = await estimatePiTransferFee(network);
    return { gasPrice: fee, maxFeePerGas: fee };
  }
  return undefined;
}

async function readEvmPrices(network: Network): Promise<FeePrices> {
  const { createEvmClient } = await import('@/wallet/evm/client');
  const client = await createEvmClient(network);
  // These two get a single gas price; the other fields stay undefined, and scaling leaves them so.
  if (network === Network.BSC || network === Network.BNB_CHAIN) {
    return { gasPrice: await client.getGasPrice() };
  }
  const { maxFeePerGas, maxPriorityFeePerGas } = await client.estimateFeesPerGas();
  return { gasPrice: maxFeePerGas, maxFeePerGas, maxPriorityFeePerGas };
}

async function readSolanaPriorityPrice(network: Network): Promise<bigint> {
  const solana = await loadSolanaChain();
  const client = solana.createSolanaClient(network !== Network.SOLANA_DEVNET);
  // Covers the request alone: a failure to load the chain module or create the client still
  // rejects.
  try {
    const recent = await client.getRecentPrioritizationFees();
    return upperMedian(recent.map((entry) => entry.prioritizationFee)) ?? DEFAULT_PRIORITY_PRICE;
  } catch {
    return DEFAULT_PRIORITY_PRICE;
  }
}

/** Of the positive ones: blocks that were not full say nothing about the price of being early. */
function upperMedian(fees: readonly number[]): bigint | undefined {
  // The filter makes a copy, so sorting leaves the caller's list as it was.
  const paid = fees.filter((fee) => fee > 0).sort((a, b) => a - b);
  // With an even count this is the upper of the two middle fees: 300 of 100, 200, 300 and 400. An
  // empty list gives undefined, which the caller replaces.
  const middle = paid[Math.floor(paid.length / 2)];
  return middle === undefined ? undefined : BigInt(middle);
}
