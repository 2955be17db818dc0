/*
 * Reads a network's base fee quote, turns it into slow, average and fast levels with a time for
 * each, and puts them in useNetworkFeeStore. The caller gets the levels back as well, or an empty
 * object when there was no quote.
 */
import { Network } from '@/config/network';
import { NetworkConfigs } from '@/config/networkConfigs';
import { isPi, isSolana } from '@/config/networkFamilies';
import type { NetworkFees } from '@/wallet/transferFee';
import { readBaseFeeQuote } from './fees/baseFeeQuote';
import { buildFeeLevels, type FeeTimes } from './fees/feeLevels';
import { useNetworkFeeStore } from './networkFeeStore';

const BSC_TIMES = { slow: 3, average: 3, fast: 3 };
const POLYGON_TIMES = { slow: 10, average: 4, fast: 2 };

const TIMES: Partial<Record<Network, FeeTimes>> = {
  [Network.ETHEREUM]: { slow: 60, average: 30, fast: 12 },
  [Network.ETHEREUM_SEPOLIA]: { slow: 12, average: 6, fast: 3 },
  [Network.BSC]: BSC_TIMES,
  [Network.BSC_TESTNET]: BSC_TIMES,
  [Network.BNB_CHAIN]: BSC_TIMES,
  [Network.BNB_CHAIN_TESTNET]: BSC_TIMES,
  [Network.POLYGON]: POLYGON_TIMES,
  [Network.POLYGON_AMOY_TESTNET]: POLYGON_TIMES,
};

/** Asks the network for its price and stores the levels made of it. */
export async function updateNetworkFee(network: Network): Promise<NetworkFees> {
  const base = await readBaseFeeQuote(network);
  const { symbol } = NetworkConfigs[network];
  const levels = base && buildFeeLevels(base, resolveTimes(network), symbol);
  const { setNetworkFees } = useNetworkFeeStore.getState();
  // Without levels an empty object is passed to the store. Otherwise custom is added for the
  // store, starting as the average level.
  setNetworkFees(network, levels ? { ...levels, custom: levels.average } : {});
  return levels ?? {};
}

/**
 * The family checks come before the table. BSC finds 3, 3 and 3 there; a network in neither place
 * gets 10, 5 and 2.
 */
function resolveTimes(network: Network): FeeTimes {
  if (isSolana(network)) return { slow: 5, average: 2, fast: 1 };
  if (isPi(network)) return { slow: 10, average: 5, fast: 3 };
  return TIMES[network] ?? { slow: 10, average: 5, fast: 2 };
}
