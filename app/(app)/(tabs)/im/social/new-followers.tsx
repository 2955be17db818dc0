/*
 * Reuses the followers list with recentFollowers set, without reading route parameters.
 */
import { NativeImSocialUsersScreen } from '@/features/contacts/NativeImSocialUsersScreen';

export default function NewFollowersRoute() {
  return <NativeImSocialUsersScreen mode="followers" recentFollowers />;
}
