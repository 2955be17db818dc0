/*
 * Turns the address of a group chat into props for the chat surface shared with private chats,
 * including an optional message, topic and mention to open at.
 */
import { NativeImChatRouteSurface } from '@/features/chat/NativeImChatRouteSurface';
import { useOptionalRouteText, useRouteFlag, useRouteText } from '@/ui/navigation/useRouteText';

export default function GroupChatRoute() {
  const groupId = useRouteText('groupId');
  // Keyed by group, so React remounts the surface when the id changes.
  return (
    <NativeImChatRouteSurface
      key={groupId}
      kind="group"
      targetId={groupId}
      messageId={useOptionalRouteText('messageId')}
      messageSentTime={useOptionalRouteText('messageSentTime')}
      topicId={useOptionalRouteText('topicId')}
      mentionUserId={useOptionalRouteText('mentionUserId')}
      mentionName={useOptionalRouteText('mentionName')}
      openChannels={useRouteFlag('openChannels')}
    />
  );
}
