import type { ShopConfig, ShopOrder } from '@/im/model/money/shopRecords';
import { shopTopupUnits } from '@/im/model/money/shopRules';
import { requireSocialWalletChallenge } from '@/im/model/money/socialWalletChallenge';
import {
  requireSocialWalletExecutionPolicy,
  type SocialWalletAsset,
} from '@/im/model/money/socialWalletPolicy';
import { socialShopApi } from '@/im/requests/money/shop';
import {
  prepareSocialWalletSigning,
  signSocialWalletChallenge,
} from '@/im/session/money/socialWalletSigning';
import type { WalletAuthorization } from '@/wallet/signing/walletAuthorization';

export interface TopupOrder {
  readonly requestId: string;
  readonly asset: SocialWalletAsset;
  readonly points: string;
}

/**
 * Buys points with what the social wallet holds. The owner signs for this very amount; each try at the PIN
 * signs a text of its own. `beforeSubmit` runs once that is done, right before the payment leaves.
 */
export async function payTopup(
  { scopeForCurrent, authenticate }: Pick<WalletAuthorization, 'scopeForCurrent' | 'authenticate'>,
  order: TopupOrder,
  { ratioVersion, ratios }: Pick<ShopConfig, 'ratioVersion' | 'ratios'>,
  beforeSubmit: () => Promise<void>,
): Promise<ShopOrder> {
  const { scope, signer } = await prepareSocialWalletSigning(scopeForCurrent());
  const shop = socialShopApi(scope);
  const { walletAddressId, address } = signer;
  const { assets, policyVersion, registryHash } = requireSocialWalletExecutionPolicy();
  const { tokenAddress, packetDecimals } = assets[order.asset];
  const terms = {
    ...order,
    ratioVersion,
    walletAddress: address.toLowerCase(),
    assetToken: tokenAddress,
    assetScale: packetDecimals,
    tokenUnits: shopTopupUnits(order.points, ratios[order.asset], packetDecimals),
    policyVersion,
    registryHash,
  };
  return authenticate(async (authentication) => {
    const input = { ...order, ratioVersion, walletAddressId };
    const challenge = await shop.challenge(input);
    requireSocialWalletChallenge(challenge, signer, 'social-shop-topup', terms);
    const { challengeId, signature } = await signSocialWalletChallenge(
      scope,
      challenge,
      authentication,
    );
    await beforeSubmit();
    return shop.topup({ ...input, challengeId, signature });
  });
}
