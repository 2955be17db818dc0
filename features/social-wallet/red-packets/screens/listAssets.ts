import type {
  SocialWalletAsset,
  SocialWalletNetworkPolicy,
} from '@/im/model/money/socialWalletPolicy';

export interface NamedAsset {
  asset: SocialWalletAsset;
  symbol: string;
}

/** What the social wallet keeps, in the order in which it is offered. */
export function listAssets({ assets }: SocialWalletNetworkPolicy): NamedAsset[] {
  return (['USDT', 'USDC', 'BNB'] as const).map((asset) => ({
    asset,
    symbol: assets[asset].displaySymbol,
  }));
}
