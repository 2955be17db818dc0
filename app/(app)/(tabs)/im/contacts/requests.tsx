/*
 * Shows follow requests as the followers list, with recentFollowers set.
 */
import { NativeImSocialUsersScreen } from '@/features/contacts/NativeImSocialUsersScreen';

export default function FollowRequestsRoute() {
  return <NativeImSocialUsersScreen mode="followers" recentFollowers />;
}
