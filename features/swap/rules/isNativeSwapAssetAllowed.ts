import { BSC_CHAIN_ID, BSC_CORE_MARKET } from '@/wallet/cache/bscCoreMarket';

const EXCLUDED: readonly string[] = [BSC_CORE_MARKET.marudo, BSC_CORE_MARKET.qorlx];

/** One token has a trade page of its own, another is not traded at all. */
export function isNativeSwapAssetAllowed(chainId: number, address: string): boolean {
  return chainId !== BSC_CHAIN_ID || !EXCLUDED.includes(address.toLowerCase());
}
