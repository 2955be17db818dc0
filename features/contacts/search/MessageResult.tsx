/*
 * Draws a message found by a search under the title of its chat, with the matches marked in its
 * text. The message names its chat by conversationKind and targetId, so the title is looked up in
 * the session's state, among the groups or the profiles, and follows changes there.
 */
import '@/ui/i18n/messages/messageCache';
import MessageSquareText from 'lucide-react-native/icons/message-square-text';
import { View } from 'react-native';
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import { useNativeImContactName } from '@/im/session/contacts/useNativeImContactRemarks';
import { useNativeImSelector } from '@/im/session/useNativeIm';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { recordText } from '../../messaging-kit/recordText';
import { NativeImSearchHighlight } from './NativeImSearchHighlight';

interface MessageResultProps {
  message: NativeImMessage;
  query: string;
  onOpen: () => void;
}

/**
 * The accessibility label carries the full text, though the highlight shows two lines of it at
 * most.
 */
export function MessageResult({ message, query, onOpen }: MessageResultProps) {
  const title = useChatTitle(message);
  return (
    <Pressable
      accessibilityLabel={`${title} ${message.text}`}
      className="min-h-[76px] flex-row items-center gap-[12px] py-[8px] active:opacity-70"
      onPress={onOpen}
    >
      <View className="h-[40px] w-[40px] items-center justify-center rounded-[12px] bg-brand-action-surface">
        <Icon as={MessageSquareText} size={18} className="text-fg-secondary" />
      </View>
      <View className="min-w-0 flex-1 gap-[2px]">
        <Text size="sm" bold numberOfLines={1} className="text-fg-primary">
          {title}
        </Text>
        <NativeImSearchHighlight muted value={message.text} query={query} />
      </View>
    </Pressable>
  );
}

/** Of the chat in which the message stands. */
function useChatTitle({ conversationKind, targetId }: NativeImMessage): string {
  const t = useT();
  // Hooks must run in the same order on every render, so the lookups for both kinds are made each
  // time and the one that doesn't apply yields undefined.
  const isGroup = conversationKind === 'group';
  const group = useNativeImSelector(({ groups }) =>
    isGroup ? groups.find(({ id }) => id === targetId) : undefined,
  );
  const profile = useNativeImSelector(({ profiles }) =>
    isGroup ? undefined : profiles.get(targetId),
  );
  // If no profile is found, an object with just the userId stands in for it, so a name is still
  // asked for.
  const name = useNativeImContactName(
    isGroup ? undefined : (profile ?? { userId: targetId }),
    recordText(profile, 'address'),
  );
  // With || an empty group name also gives way to the general title, which ?? would let through.
  return isGroup ? recordText(group, 'name') || t('social.groupChat') : name;
}
