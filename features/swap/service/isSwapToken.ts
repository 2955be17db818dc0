/*
 * Narrows an unknown value to a token by its required fields, for catalog entries and both sides
 * of a quote alike.
 */
import { isRecord } from '@/api/isRecord';
import { NetworkConfigs, networkIdToNetwork } from '@/config/networkConfigs';
import { isChainId, isContract } from './fieldChecks';
import { SWAP_NATIVE_ADDRESS, type SwapToken } from './swapRecords';

const MAX_DECIMALS = 36;

/** The optional fields are read where they are used: a wrong one doesn't spoil the token. */
export function isSwapToken(value: unknown): value is SwapToken {
  if (!isRecord(value)) return false;
  const { chainId, address, symbol, name, decimals, isNative } = value;
  // `isNative` must agree with the address both ways, and a native coin must have the decimals of
  // the app's own network config.
  return (
    isChainId(chainId) &&
    isContract(address) &&
    typeof symbol === 'string' &&
    symbol.length >= 1 &&
    symbol.length <= 64 &&
    typeof name === 'string' &&
    name.length <= 256 &&
    Number.isInteger(decimals) &&
    (decimals as number) >= 0 &&
    (decimals as number) <= MAX_DECIMALS &&
    isNative === (address.toLowerCase() === SWAP_NATIVE_ADDRESS) &&
    (!isNative || decimals === coinDecimals(chainId))
  );
}

/**
 * Null for a chain without a configured network; no integer equals it, so a native coin there is
 * refused.
 */
function coinDecimals(chainId: number): number | null {
  const network = networkIdToNetwork(chainId);
  return network && NetworkConfigs[network].decimals;
}
