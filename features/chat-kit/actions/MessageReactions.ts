import { captureError } from '@/api/log/captureError';
import { StateHolder } from '@/features/messaging-kit/StateHolder';
import type { ImConversationKind } from '@/im/model/conversationKey';
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import { transportConversationType } from '@/im/model/wireMapping';
import {
  getTransportReactionSummaries,
  updateTransportReaction,
} from '@/im/requests/transportRequests';
import { messagingErrorText } from '@/im/session/messagingErrorText';
import { subscribeImReactionChange } from '@/im/transport/controls';
import {
  applyOwnReaction,
  canHaveReactions,
  type ImMessageReaction,
  NO_REACTIONS,
  readReactionSummaries,
} from './reactionSummaries';

interface ReactionsState {
  /** By the service's ids of the messages. */
  readonly byMessage: ReadonlyMap<string, readonly ImMessageReaction[]>;
  /** What the user is adding or taking back. */
  readonly pending: ReadonlySet<string>;
}

const AT_ONCE = 100;

/** The reactions to the messages of one chat, as one user sees them. */
export class MessageReactions extends StateHolder<ReactionsState> {
  readonly #chat;
  readonly #flights = new Set<AbortController>();
  readonly #requested = new Set<string>();
  /** Messages that wait for the request under way. */
  readonly #waiting = new Set<string>();
  #isLoading = false;
  #eligible: ReadonlySet<string> = new Set();
  #isOpen = false;
  #isFollowing = false;

  constructor(kind: ImConversationKind, targetId: string) {
    super({ byMessage: new Map(), pending: new Set() });
    this.#chat = { targetId, conversationType: transportConversationType(kind) };
  }

  /** Until the function that it gives is called. */
  open(): () => void {
    this.#isOpen = true;
    const { targetId, conversationType } = this.#chat;
    const unsubscribe = subscribeImReactionChange((change) => {
      const { messageId } = change;
      const isHere = change.targetId === targetId && change.conversationType === conversationType;
      if (!isHere || !this.#eligible.has(messageId)) return;
      if (this.#isFollowing) void this.#loadInTurn([messageId]);
      else this.#requested.delete(messageId);
    });
    return () => {
      this.#isOpen = false;
      unsubscribe();
      for (const flight of this.#flights) flight.abort();
      this.#requested.clear();
    };
  }

  /** Loads what isn't known of these messages, and forgets all others. */
  follow(messages: readonly NativeImMessage[]): void {
    this.#isFollowing = true;
    this.#eligible = new Set(
      messages.flatMap((message) =>
        canHaveReactions(message) && message.messageUId ? message.messageUId : [],
      ),
    );
    this.#forgetOthers();
    const unknown = [...this.#eligible].filter((id) => !this.#requested.has(id));
    for (const id of unknown) this.#requested.add(id);
    void this.#loadInTurn(unknown);
  }

  /** Nobody looks at the chat: what changes now is loaded when it is followed again. */
  readonly rest = (): void => {
    this.#isFollowing = false;
  };

  /** Adds the user's reaction, or takes it back. Never fails: `onError` gets a text to show. */
  async toggle(
    message: NativeImMessage,
    id: string,
    onError: (text: string) => void,
  ): Promise<void> {
    const { messageUId } = message;
    if (!messageUId || !canHaveReactions(message)) return;
    const key = pendingKey(messageUId, id);
    if (this.getState().pending.has(key)) return;
    this.#setPending(key, true);
    const isMine = () => this.#reactionsTo(messageUId).some((held) => held.id === id && held.mine);
    const wasMine = isMine();
    try {
      await updateTransportReaction({ ...this.#chat, messageId: messageUId, key: id }, wasMine);
      if (!this.#isOpen) return;
      const changed = applyOwnReaction(this.#reactionsTo(messageUId), id, wasMine);
      this.#merge([[messageUId, changed]]);
      await this.#load([messageUId]);
    } catch (error) {
      // Its answer may have been lost on the way back.
      await this.#load([messageUId]);
      if (this.#isOpen && isMine() === wasMine) {
        onError(messagingErrorText(error, 'social.messageReactionFailed'));
      }
    } finally {
      this.#setPending(key, false);
    }
  }

  /** One request at a time: in a lively group messages and reactions come many a second, on everybody's phone. */
  async #loadInTurn(ids: readonly string[]): Promise<void> {
    for (const id of ids) this.#waiting.add(id);
    if (this.#isLoading) return;
    this.#isLoading = true;
    while (this.#waiting.size > 0) {
      const next = [...this.#waiting];
      this.#waiting.clear();
      await this.#load(next);
    }
    this.#isLoading = false;
  }

  async #load(ids: readonly string[]): Promise<void> {
    for (let start = 0; start < ids.length && this.#isOpen; start += AT_ONCE) {
      const messageIds = ids.slice(start, start + AT_ONCE);
      const flight = new AbortController();
      const { signal } = flight;
      this.#flights.add(flight);
      try {
        const request = { ...this.#chat, messageIds };
        const known = readReactionSummaries(await getTransportReactionSummaries(request, signal));
        if (signal.aborted) return;
        this.#merge(messageIds.map((id) => [id, known.get(id) ?? NO_REACTIONS]));
      } catch (error) {
        if (signal.aborted) return;
        captureError(error, { operation: 'native_im_reaction_summary' });
      } finally {
        this.#flights.delete(flight);
      }
    }
  }

  #reactionsTo(messageUId: string): readonly ImMessageReaction[] {
    return this.getState().byMessage.get(messageUId) ?? NO_REACTIONS;
  }

  #forgetOthers(): void {
    for (const id of this.#requested) if (!this.#eligible.has(id)) this.#requested.delete(id);
    const { byMessage } = this.getState();
    const kept = [...byMessage].filter(([id]) => this.#eligible.has(id));
    if (kept.length < byMessage.size) this.change({ byMessage: new Map(kept) });
  }

  #merge(entries: readonly (readonly [string, readonly ImMessageReaction[]])[]): void {
    const { byMessage } = this.getState();
    // Most messages have none, and change nothing.
    const news = entries.filter(
      ([id, { length }]) => this.#eligible.has(id) && (length > 0 || byMessage.has(id)),
    );
    if (news.length > 0) this.change({ byMessage: new Map([...byMessage, ...news]) });
  }

  #setPending(key: string, isPending: boolean): void {
    const pending = new Set(this.getState().pending);
    if (isPending) pending.add(key);
    else pending.delete(key);
    this.change({ pending });
  }
}

export function pendingKey(messageUId: string, id: string): string {
  return `${messageUId}:${id}`;
}
