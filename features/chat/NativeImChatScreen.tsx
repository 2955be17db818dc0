import type { NativeImChatProps } from './chatSurfaces';
import { Conversation } from './screen/Conversation';
import { GroupChat } from './topics/GroupChat';

interface NativeImChatScreenProps extends NativeImChatProps {
  /** The chat can be seen from now on. */
  onSurfaceReady: () => void;
}

/** One open chat: with a person, or with a group and its topics. */
export function NativeImChatScreen({ onSurfaceReady, ...chat }: NativeImChatScreenProps) {
  return chat.kind === 'group' ? (
    <GroupChat chat={chat} onSurfaceReady={onSurfaceReady} />
  ) : (
    <Conversation chat={chat} onSurfaceReady={onSurfaceReady} />
  );
}
