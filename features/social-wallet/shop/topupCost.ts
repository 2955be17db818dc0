import { shopTopupUnits } from '@/im/model/money/shopRules';
import { SOCIAL_WALLET_ASSETS, type SocialWalletAsset } from '@/im/model/money/socialWalletPolicy';
import { formatSocialWalletUnits } from '@/im/model/money/socialWalletUnits';

/** What points cost; undefined where the asset can't be split so finely. */
export function topupCost(
  points: string,
  ratio: string,
  asset: SocialWalletAsset,
): string | undefined {
  try {
    const units = shopTopupUnits(points, ratio, SOCIAL_WALLET_ASSETS[asset].packetDecimals);
    return formatSocialWalletUnits(BigInt(units), asset);
  } catch {
    return undefined;
  }
}
