import { StateHolder } from '@/features/messaging-kit/StateHolder';
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import { growSelection, sendersOf, toMemberIds } from './memberIds';

const GATHER_MS = 250;

/**
 * Whose member records an open group needs. It only grows while the user scrolls, and a drag past many
 * senders changes it once.
 */
export class SenderSelection extends StateHolder<{ readonly userIds: readonly string[] }> {
  readonly #ownUserId: string;
  #wanted: readonly string[];
  #hasSeen = false;
  #timer: ReturnType<typeof setTimeout> | undefined;

  constructor(ownUserId: string, sample: readonly NativeImMessage[]) {
    const userIds = toMemberIds([ownUserId, ...sendersOf(sample)]);
    super({ userIds });
    this.#ownUserId = ownUserId;
    this.#wanted = userIds;
  }

  /** What the chat shows first; it counts until the list tells what really is seen. */
  expect(sample: readonly NativeImMessage[]): void {
    if (!this.#hasSeen) this.#want(sendersOf(sample));
  }

  see(messages: readonly NativeImMessage[]): void {
    const senders = sendersOf(messages);
    if (senders.length === 0) return;
    this.#hasSeen = true;
    this.#want(senders);
  }

  stop(): void {
    clearTimeout(this.#timer);
  }

  #want(senders: readonly string[]): void {
    const wanted = toMemberIds([this.#ownUserId, ...senders]);
    if (wanted.join() === this.#wanted.join() && this.#timer !== undefined) return;
    this.#wanted = wanted;
    clearTimeout(this.#timer);
    this.#timer = undefined;
    const { userIds } = this.getState();
    if (wanted.every((userId) => userIds.includes(userId))) return;
    this.#timer = setTimeout(() => {
      this.#timer = undefined;
      this.change({ userIds: growSelection(this.getState().userIds, this.#wanted) });
    }, GATHER_MS);
  }
}
