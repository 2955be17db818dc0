import type { NativeImVisibleRead } from '@/im/model/nativeImConversation';
import { isAfterNativeImVisibleRead } from './visibleRead';

/** How far the user has seen a conversation, on its way to the service. */
export interface NativeImVisibleReadEntry extends NativeImVisibleRead {
  /** Of the conversation. */
  readonly key: string;
  readonly isCurrent: () => boolean;
  readonly send: () => Promise<void>;
  readonly onError: (error: unknown) => void;
}

interface VisibleReadQueue {
  /** Takes the place of an older mark that waits. */
  add(entry: NativeImVisibleReadEntry): void;
  /** To be called whenever marks may be sent again: those that failed wait for it. */
  flush(): void;
}

/** Sends one mark of a conversation at a time, and after it only the newest. */
export function createNativeImVisibleReadQueue(canSend: () => boolean): VisibleReadQueue {
  const waiting = new Map<string, NativeImVisibleReadEntry>();
  const sending = new Set<string>();

  async function sendNext(key: string): Promise<void> {
    const entry = waiting.get(key);
    if (!entry) return;
    if (!entry.isCurrent()) {
      waiting.delete(key);
      return;
    }
    if (!canSend() || sending.has(key)) return;
    sending.add(key);
    let isDone = true;
    try {
      await entry.send();
    } catch (error) {
      isDone = !entry.isCurrent();
      if (!isDone) entry.onError(error);
    }
    sending.delete(key);
    if (waiting.get(key) !== entry) await sendNext(key);
    else if (isDone) waiting.delete(key);
  }

  return {
    add: (entry) => {
      const held = waiting.get(entry.key);
      if (held?.isCurrent() && !isAfterNativeImVisibleRead(entry, held)) return;
      waiting.set(entry.key, entry);
      sendNext(entry.key);
    },
    flush: () => {
      for (const key of [...waiting.keys()]) sendNext(key);
    },
  };
}
