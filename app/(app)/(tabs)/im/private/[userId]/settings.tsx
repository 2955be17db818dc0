/*
 * Hands the user id from the path to the private chat's settings screen.
 */
import { NativeImPrivateSettingsScreen } from '@/features/contacts/NativeImPrivateSettingsScreen';
import { useRouteText } from '@/ui/navigation/useRouteText';

export default function PrivateSettingsRoute() {
  return <NativeImPrivateSettingsScreen userId={useRouteText('userId')} />;
}
