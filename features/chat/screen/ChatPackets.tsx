/*
 * Loads the red packet component on demand and mounts it when the user has both capabilities. What
 * the chat can open is reported upwards through `onEntries`.
 */
import { useAfterFirstScreen } from '@/frame/useAfterFirstScreen';
import { useLoadedImCapabilities } from '@/im/session/money/loadedCapabilities';
import type { NativeImConversationView } from '../../chat-kit/useNativeImConversation';
import type { ChatRedPacketEntries } from '../../social-wallet/ChatRedPackets';
import type { NativeImChatProps } from '../chatSurfaces';
import { useChatTitle } from './useChatSubject';

/**
 * Stands outside the component so that the hook gets the same function at each render. The import
 * inside it keeps the red packet code from loading until it is called.
 */
const load = async () => (await import('../../social-wallet/ChatRedPackets')).ChatRedPackets;

interface ChatPacketsProps {
  chat: NativeImChatProps;
  conversation: NativeImConversationView;
  /** Null while nobody knows. */
  access: { readonly canSend: boolean; readonly canRead: boolean } | null;
  onEntries: (entries: ChatRedPacketEntries | null) => void;
}

/** The chat's red packets, which are loaded only where the user has any. */
export function ChatPackets({ chat, conversation, access, onEntries }: ChatPacketsProps) {
  const { kind, targetId } = chat;
  const { wallet, redPackets } = useLoadedImCapabilities();
  const recipient = useChatTitle(chat, conversation);
  // Both capabilities are needed; one that is missing or still undefined counts as no. The
  // component is checked again below, since it stays absent until its code has loaded.
  const isWanted = Boolean(wallet && redPackets);
  const ChatRedPackets = useAfterFirstScreen(load, 'load_chat_red_packets', isWanted);
  return isWanted && ChatRedPackets ? (
    <ChatRedPackets
      kind={kind}
      targetId={targetId}
      terms={access && { ...access, recipient }}
      onEntries={onEntries}
    />
  ) : null;
}
