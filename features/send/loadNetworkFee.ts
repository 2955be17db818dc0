import type { Network } from '@/config/network';
import { updateNetworkFee } from './updateNetworkFee';

type NetworkFeeLoad = { kind: 'skip' } | { kind: 'loaded' } | { kind: 'error'; error: unknown };

/** Never rejects: a fee that can't be told is an answer, too. */
export async function loadNetworkFee({ network }: { network?: Network }): Promise<NetworkFeeLoad> {
  if (!network) return { kind: 'skip' };
  try {
    const { fast } = await updateNetworkFee(network);
    if (fast?.maxFeePerGas ?? fast?.gasPrice) return { kind: 'loaded' };
    throw new Error('Network fee quote unavailable');
  } catch (error) {
    return { kind: 'error', error };
  }
}
