/*
 * Opens the shared chat surface for one user, whose id becomes the target, optionally at a message
 * given by id and sent time.
 */
import { NativeImChatRouteSurface } from '@/features/chat/NativeImChatRouteSurface';
import { useOptionalRouteText, useRouteText } from '@/ui/navigation/useRouteText';

export default function PrivateChatRoute() {
  return (
    <NativeImChatRouteSurface
      kind="private"
      targetId={useRouteText('userId')}
      messageId={useOptionalRouteText('messageId')}
      messageSentTime={useOptionalRouteText('messageSentTime')}
    />
  );
}
