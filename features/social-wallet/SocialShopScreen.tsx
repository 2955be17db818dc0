import '@/ui/i18n/messages/ownProfile';
import '@/ui/i18n/messages/socialShop';
import '@/ui/i18n/messages/socialWalletSigning';
import '@/ui/i18n/messages/ticketFunds';
import { useLoadedImCapabilities } from '@/im/session/money/loadedCapabilities';
import { LeadTo } from '@/ui/navigation/LeadTo';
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
  const isOpen = isShopSectionOpen(initialSection, useLoadedImCapabilities());
  return isOpen ? (
    <ShopPage
      section={initialSection}
      requestId={initialRequestId}
      onIdentityChanged={onIdentityChanged}
    />
  ) : (
    <LeadTo href="/im" />
  );
}
