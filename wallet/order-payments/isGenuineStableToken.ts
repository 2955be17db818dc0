import { networkIdToNetwork } from '@/config/networkConfigs';
import { DEFAULT_STABLE_TOKENS } from '@/wallet/db/defaultStableTokens';
import { isSameHex } from '@/wallet/evm/isSameHex';

interface NamedToken {
  chainId: number;
  /** What the dialogs call it. */
  symbol: string;
  address: string;
  decimals: number;
}

/**
 * Whether a contract that a service wants to be paid in is the one that users know by that name.
 * Any contract may pass on networks for which the app knows none.
 */
export function isGenuineStableToken({ chainId, symbol, address, decimals }: NamedToken): boolean {
  const network = networkIdToNetwork(chainId);
  const known = DEFAULT_STABLE_TOKENS.find(
    (token) => token.network === network && token.symbol === symbol,
  );
  return !known || (isSameHex(known.address, address) && known.decimals === decimals);
}
