import { NativeImIdentityWalletsScreen } from '@/features/messages/NativeImIdentityWalletsScreen';

export default function SocialWalletsPage() {
  return <NativeImIdentityWalletsScreen useStackHeader />;
}
