/*
 * Shows the personal QR screen with the stack's header, wrapped in WalletOwnersOnly like the
 * profile page.
 */
import { NativeImPersonalQrScreen } from '@/features/contacts/NativeImPersonalQrScreen';
import { WalletOwnersOnly } from '@/frame/WalletOwnersOnly';

export default function PersonalQrPage() {
  return (
    <WalletOwnersOnly>
      <NativeImPersonalQrScreen useStackHeader />
    </WalletOwnersOnly>
  );
}
