import type { Network } from '@/config/network';
import type { AssetTokenRow } from '@/wallet/db/schema';

/** Whether the user shows the token among the wallet's assets, on any network where none is given. */
export function isAssetTokenVisibleOnNetwork(
  asset: Pick<AssetTokenRow, 'network' | 'visible'>,
  network?: Network | null,
): boolean {
  return asset.visible !== 0 && (!network || asset.network === network);
}
