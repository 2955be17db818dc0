import { ScreenNotThereYet } from '@/ui/placeholder/ScreenNotThereYet';

interface SocialShopScreenProps {
  initialSection: 'shop' | 'inventory' | 'invitation' | 'ledger' | 'recharge' | 'wallet';
  /** Opens the request's entry in the ledger. */
  initialRequestId?: string;
  /** After a purchase that changes how the user appears to others. */
  onIdentityChanged: () => void;
}

export function SocialShopScreen(_props: SocialShopScreenProps) {
  return <ScreenNotThereYet />;
}
