/*
 * Opens the shared shop screen at the shop itself; identity changes call the session's refresh.
 */
import { SocialShopScreen } from '@/features/social-wallet/SocialShopScreen';
import { useNativeImFields } from '@/im/session/useNativeIm';

export default function ShopRoute() {
  const { refresh } = useNativeImFields('refresh');
  return <SocialShopScreen initialSection="shop" onIdentityChanged={refresh} />;
}
