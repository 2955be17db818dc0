import { NativeImProfileEditScreen } from '@/im/NativeImProfileEditScreen';

export default function ProfilePage() {
  return <NativeImProfileEditScreen qrRoute="/config/qr" useStackHeader />;
}
