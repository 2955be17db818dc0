/*
 * Shows the identity's wallets with the stack's header, wrapped in WalletOwnersOnly; the messaging
 * tab's route has no such wrapper.
 */
import { NativeImIdentityWalletsScreen } from '@/features/messages/NativeImIdentityWalletsScreen';
import { WalletOwnersOnly } from '@/frame/WalletOwnersOnly';

export default function SocialWalletsPage() {
  return (
    <WalletOwnersOnly>
      <NativeImIdentityWalletsScreen useStackHeader />
    </WalletOwnersOnly>
  );
}
