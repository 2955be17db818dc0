/*
 * Draws a token's icon through TokenIcon, offering it an alternate image made from the logo URI
 * and a monogram of the symbol as the fallback label.
 */
import type { Network } from '@/config/network';
import { bitgetTokenIcon } from '@/ui/icons/bitgetTokenIcon';
import { TokenIcon } from '@/ui/icons/TokenIcon';
import { tokenSymbolMonogram } from '@/ui/icons/tokenSymbolMonogram';
import { NATIVE_TOKEN_ADDRESS } from '@/wallet/format/tokenAddress';
import type { SwapPickerToken } from '../rules/buildSwapPickerTokens';

interface SwapAssetIconProps {
  token: Pick<SwapPickerToken, 'address' | 'isNative' | 'logoURI' | 'symbol'>;
  network?: Network;
  size: number;
}

/**
 * A native coin goes by NATIVE_TOKEN_ADDRESS, whatever its own address field holds.
 */
export function SwapAssetIcon({ token, network, size }: SwapAssetIconProps) {
  return (
    <TokenIcon
      network={network}
      address={token.isNative ? NATIVE_TOKEN_ADDRESS : token.address}
      size={size}
      alternateUri={bitgetTokenIcon(token.logoURI)}
      fallbackLabel={tokenSymbolMonogram(token.symbol)}
    />
  );
}
