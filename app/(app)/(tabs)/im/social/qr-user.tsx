/*
 * Hands the uid parameter, not a userId, to the QR user screen.
 */
import { NativeImQrUserScreen } from '@/features/contacts/NativeImQrUserScreen';
import { useRouteText } from '@/ui/navigation/useRouteText';

export default function QrUserRoute() {
  return <NativeImQrUserScreen uid={useRouteText('uid')} />;
}
