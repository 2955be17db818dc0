/*
 * Adapts a swap token to the general token icon, adding a logo address and a monogram of the
 * symbol as alternatives.
 */
import type { Network } from '@/config/network';
import { TokenIcon } from '@/ui/icons/TokenIcon';
import { NATIVE_TOKEN_ADDRESS } from '@/wallet/format/tokenAddress';
import { bitgetTokenIcon } from '../bitgetTokenIcon';
import type { SwapPickerToken } from '../rules/buildSwapPickerTokens';
import { tokenSymbolMonogram } from '../tokenSymbolMonogram';

interface SwapAssetIconProps {
  token: Pick<SwapPickerToken, 'address' | 'isNative' | 'logoURI' | 'symbol'>;
  network?: Network;
  size: number;
}

export function SwapAssetIcon({ token, network, size }: SwapAssetIconProps) {
  // A native token is looked up by the app's own constant, whatever address the token itself
  // carries.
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
