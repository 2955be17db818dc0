/*
 * Puts the messaging profile editor behind WalletOwnersOnly; its QR link stays within the config
 * pages, at "/config/qr".
 */
import { NativeImProfileEditScreen } from '@/features/contacts/NativeImProfileEditScreen';
import { WalletOwnersOnly } from '@/frame/WalletOwnersOnly';

export default function ProfilePage() {
  return (
    <WalletOwnersOnly>
      <NativeImProfileEditScreen qrRoute="/config/qr" useStackHeader />
    </WalletOwnersOnly>
  );
}
