/*
 * Shows message requests; the user id is optional, so the address works without one.
 */
import { NativeImPrivateRequestsScreen } from '@/features/messages/NativeImPrivateRequestsScreen';
import { useOptionalRouteText } from '@/ui/navigation/useRouteText';

export default function MessageRequestsRoute() {
  return <NativeImPrivateRequestsScreen userId={useOptionalRouteText('userId')} />;
}
