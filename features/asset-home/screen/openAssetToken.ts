/*
 * Records that a listed token was viewed, then opens its detail page, which gets only the token's
 * id.
 */
import { router } from 'expo-router';
import { networkToNetworkId } from '@/config/networkFamilies';
import { trackClientEvent } from '@/features/client-platform/trackClientEvent';
import { isNativeTokenAddress } from '@/wallet/format/tokenAddress';
import type { AssetTokenListItem } from '../data/useAssetTokenRows';

export function openAssetToken({ tokenId, network, address }: AssetTokenListItem): void {
  // Holds just the kind of asset, not its address; a network without an id counts as "unknown".
  const properties = {
    chain_id: networkToNetworkId(network) ?? 'unknown',
    asset_kind: isNativeTokenAddress(address) ? 'native' : 'token',
    source: 'asset_list',
  };
  trackClientEvent('asset_viewed', properties, true);
  router.push({ pathname: '/token/detail', params: { tokenId } });
}
