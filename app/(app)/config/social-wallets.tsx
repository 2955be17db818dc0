import { NativeImIdentityWalletsScreen } from '@/im/NativeImIdentityWalletsScreen';

export default function SocialWalletsPage() {
  return <NativeImIdentityWalletsScreen useStackHeader />;
}
