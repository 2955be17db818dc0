import '@/ui/i18n/messages/ownProfile';
import '@/ui/i18n/messages/socialShop';
import '@/ui/i18n/messages/socialWalletSigning';
import '@/ui/i18n/messages/ticketFunds';
import { OfferedPage } from './OfferedPage';
import { ShopPage } from './shop/ShopPage';
import { isShopSectionOpen, type ShopSectionName } from './shop/shopSections';

interface SocialShopScreenProps {
  initialSection: ShopSectionName;
  /** Opens the request's entry in the ledger. */
  initialRequestId?: string;
  /** After a purchase that changes how the user appears to others. */
  onIdentityChanged: () => Promise<void> | void;
}

/** One section of the shop; the others are pages of their own. */
export function SocialShopScreen(props: SocialShopScreenProps) {
  const { initialSection, initialRequestId, onIdentityChanged } = props;
  return (
    <OfferedPage isOffered={(capabilities) => isShopSectionOpen(initialSection, capabilities)}>
      <ShopPage
        section={initialSection}
        requestId={initialRequestId}
        onIdentityChanged={onIdentityChanged}
      />
    </OfferedPage>
  );
}
