import { ScreenNotThereYet } from '@/ui/placeholder/ScreenNotThereYet';

interface NativeImChatRouteSurfaceProps {
  kind: 'group' | 'private';
  targetId: string;
  topicId?: string;
  /** Where the chat opens, with the time at which that message was sent, in milliseconds. */
  messageId?: string;
  messageSentTime?: string;
  /** Somebody to be mentioned in the first message. */
  mentionUserId?: string;
  mentionName?: string;
  openChannels?: boolean;
}

export function NativeImChatRouteSurface(_props: NativeImChatRouteSurfaceProps) {
  return <ScreenNotThereYet />;
}
