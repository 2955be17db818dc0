import { NativeImProfileEditScreen } from '@/features/messages/NativeImProfileEditScreen';

export default function ProfilePage() {
  return <NativeImProfileEditScreen qrRoute="/config/qr" useStackHeader />;
}
