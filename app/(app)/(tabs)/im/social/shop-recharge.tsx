/*
 * Opens the shared shop screen at its recharge section, with the session's refresh as the identity
 * change callback.
 */
import { SocialShopScreen } from '@/features/social-wallet/SocialShopScreen';
import { useNativeImFields } from '@/im/session/useNativeIm';

export default function ShopRechargeRoute() {
  const { refresh } = useNativeImFields('refresh');
  return <SocialShopScreen initialSection="recharge" onIdentityChanged={refresh} />;
}
