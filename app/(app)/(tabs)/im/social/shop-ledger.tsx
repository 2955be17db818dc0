/*
 * Opens the shared shop screen at its ledger, optionally at one request from the address; the
 * session's refresh is called on identity changes.
 */
import { SocialShopScreen } from '@/features/social-wallet/SocialShopScreen';
import { useNativeImFields } from '@/im/session/useNativeIm';
import { useOptionalRouteText } from '@/ui/navigation/useRouteText';

export default function ShopLedgerRoute() {
  const { refresh } = useNativeImFields('refresh');
  return (
    <SocialShopScreen
      initialSection="ledger"
      initialRequestId={useOptionalRouteText('requestId')}
      onIdentityChanged={refresh}
    />
  );
}
