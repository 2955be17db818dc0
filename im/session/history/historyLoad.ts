import type { ImConversationKind } from '@/im/model/conversationKey';
import type { NativeImLoadOptions } from '../nativeImOperations';
import type { NativeImSessionCapture } from '../sessionCapture';

/** A load of a conversation that has a connection. */
export interface HistoryLoad {
  readonly kind: ImConversationKind;
  readonly targetId: string;
  readonly key: string;
  readonly options: NativeImLoadOptions;
  readonly owner: NativeImSessionCapture;
  readonly retiredUserIds: ReadonlySet<string>;
  readonly connectionRevision: number;
  /** Asked after each wait, and whenever something is written: whether the result still counts. */
  readonly isCurrent: () => boolean;
}

/** Whether the user sees the chat, so that the load may mark it read. */
export function mayMarkRead({ prefetch, markRead }: NativeImLoadOptions): boolean {
  return !prefetch && markRead?.() === true;
}
