import type { TokenRow } from '@/wallet/db/schema';
import { isNativeTokenAddress } from '@/wallet/format/tokenAddress';

type TokenIdentity = Pick<TokenRow, 'address'> & { is_native: number | boolean };

/** Whether the token is its network's own coin, told by its flag or by the address marker. */
export function isNativeTransferToken(token: TokenIdentity | null | undefined): boolean {
  return Boolean(token?.is_native) || isNativeTokenAddress(token?.address);
}
