import type { NativeImConversation } from '@/im/model/nativeImConversation';
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import { readNativeImChatViewportMemory } from '@/im/storage/viewportMemory';
import { seedNativeImSenderDisplay } from '../caches/profiles';
import { nativeImResourceScope } from '../caches/resourceCache';
import { chatViewportKey } from '../chatViewportKey';
import type { NativeImWriter } from '../nativeImWriter';
import type { HistoryLoad } from './historyLoad';
import { sameNativeImWindow } from './sameNativeImWindow';

type Messages = readonly NativeImMessage[];
type Conversations = readonly NativeImConversation[];

/** How loads read and write what people see of a chat. What is stale, or changes nothing, isn't written. */
export class HistoryView {
  constructor(private readonly writer: NativeImWriter) {}

  /** Screens see all that is changed within as one change. */
  batch(change: () => void): void {
    this.writer.batch(change);
  }

  messagesOf(key: string): Messages | undefined {
    return this.writer.getState().messages.get(key);
  }

  /** The message at which the user reads the chat. */
  readAnchor(load: HistoryLoad): string | undefined {
    const key = chatViewportKey(load, load.owner.userId);
    return readNativeImChatViewportMemory(key)?.anchorMessageId;
  }

  /** `base` stands for a list that is gone. */
  showMessages(
    { key, isCurrent }: Pick<HistoryLoad, 'key' | 'isCurrent'>,
    base: Messages,
    change: (held: Messages) => Messages,
  ): void {
    if (!isCurrent()) return;
    this.writer.setMessages((held) => {
      const messages = held.get(key);
      const next = change(messages ?? base);
      return sameNativeImWindow(next, messages ?? []) ? held : new Map(held).set(key, next);
    });
  }

  changeConversations(
    { isCurrent }: HistoryLoad,
    change: (held: Conversations) => Conversations,
  ): void {
    if (isCurrent()) this.writer.setSdkConversations(change);
  }

  /** Names and pictures of who wrote them: at once what the messages tell, then the profiles. */
  showSenders({ owner }: HistoryLoad, messages: Messages): void {
    const written = messages.filter(
      ({ system, recalled, outgoing, senderUserId }) =>
        !system && !recalled && !outgoing && senderUserId,
    );
    if (written.length === 0) return;
    const scope = nativeImResourceScope(owner.generation, owner.userId);
    for (const { senderUserId, senderDisplay } of written) {
      seedNativeImSenderDisplay(scope, senderUserId, senderDisplay, 'replay');
    }
    const ids = written.map(({ senderUserId }) => senderUserId);
    void this.writer.getState().hydrateProfiles(ids, owner, { senderDisplayOnly: true });
  }
}
