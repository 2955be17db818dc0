/*
 * Hands the user id from the path to the profile screen.
 */
import { NativeImUserProfileScreen } from '@/features/contacts/NativeImUserProfileScreen';
import { useRouteText } from '@/ui/navigation/useRouteText';

export default function UserProfileRoute() {
  return <NativeImUserProfileScreen userId={useRouteText('userId')} />;
}
