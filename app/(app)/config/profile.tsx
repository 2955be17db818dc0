import { NativeImProfileEditScreen } from '@/features/contacts/NativeImProfileEditScreen';

export default function ProfilePage() {
  return <NativeImProfileEditScreen qrRoute="/config/qr" useStackHeader />;
}
