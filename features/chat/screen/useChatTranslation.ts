import type { NativeImMessage } from '@/im/model/nativeImMessage';
import { useNativeImSceneFocus } from '@/im/session/sceneFocus';
import { useMessageTranslation } from '../../chat-kit/useMessageTranslation';
import type { GroupChatInfo } from '../../chat-kit/useNativeImGroupChatInfo';
import type { NativeImChatProps } from '../chatSurfaces';

/** The translations of the chat's messages, for as long as the user looks at it and may read it. */
export function useChatTranslation(
  { kind, targetId }: NativeImChatProps,
  userId: string | undefined,
  messages: readonly NativeImMessage[],
  { canRead, readAccessRevision }: GroupChatInfo,
) {
  const isFocused = useNativeImSceneFocus();
  return useMessageTranslation({
    ownerId: userId ?? '',
    scopeId: [kind, targetId, readAccessRevision].join(':'),
    messages,
    isScopeCurrent: () => isFocused && (kind === 'private' || canRead),
  });
}
