import { isEvm } from '@/config/networkFamilies';
import type { TokenRow } from '@/wallet/db/schema';
import { isNativeTokenAddress } from '@/wallet/format/tokenAddress';

/** What history services call a network's own coin. */
export const API_NATIVE_CONTRACT_ADDRESS = '0x0000000000000000000000000000000000000000';

/** The address under which history services list a token. Only EVM addresses are free in their case. */
export function resolveTransferContractAddress(
  token: Pick<TokenRow, 'network' | 'address' | 'is_native'>,
): string {
  const address = token.address.trim();
  if (token.is_native || !address || isNativeTokenAddress(address)) {
    return API_NATIVE_CONTRACT_ADDRESS;
  }
  if (!isEvm(token.network)) return address;
  const lower = address.toLowerCase();
  return lower.startsWith('0x') ? lower : `0x${lower}`;
}
