/*
 * Opens the shared shop screen at its inventory and refreshes the messaging session's data when
 * the identity changes.
 */
import { SocialShopScreen } from '@/features/social-wallet/SocialShopScreen';
import { useNativeImFields } from '@/im/session/useNativeIm';

export default function ShopInventoryRoute() {
  const { refresh } = useNativeImFields('refresh');
  return <SocialShopScreen initialSection="inventory" onIdentityChanged={refresh} />;
}
