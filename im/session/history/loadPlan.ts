import { nativeImHistoryCursor } from '@/im/model/historyPaging';
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import type { NativeImLoadOptions } from '../nativeImOperations';
import type { NativeImHistoryWindow } from './historyWindows';

/** What a load of a conversation does while there is a connection. */
export type LoadPlan =
  /** Its latest messages have just been read. */
  | { readonly step: 'fresh' }
  /** Only the older service may have earlier messages. */
  | { readonly step: 'legacy' }
  /** Earlier messages follow the latest ones. */
  | { readonly step: 'headFirst' }
  | { readonly step: 'beginning' }
  /** `before` is 0 for the latest messages. */
  | { readonly step: 'read'; readonly before: number };

interface LoadedHistory {
  readonly messages: readonly NativeImMessage[];
  readonly window: NativeImHistoryWindow | undefined;
  readonly connectionRevision: number;
  readonly hasLegacyCursor: boolean;
  readonly now: number;
}

const FRESH_MS = 300_000;
/** Even where there is nothing to see. */
const JUST_READ_MS = 15_000;

export function planLoad(
  { earlier, recoverHead }: NativeImLoadOptions,
  history: LoadedHistory,
): LoadPlan {
  const { window, hasLegacyCursor } = history;
  if (!earlier) {
    return isFresh(history) && !recoverHead ? { step: 'fresh' } : { step: 'read', before: 0 };
  }
  if (!window) return { step: hasLegacyCursor ? 'legacy' : 'headFirst' };
  // An earlier page would make the chat look as if nothing were missing at its end.
  if (!isUpToDate(history)) return { step: 'headFirst' };
  if (!window.hasMore) return { step: 'legacy' };
  const before = window.cursor || nativeImHistoryCursor(history.messages);
  return before > 0 ? { step: 'read', before } : { step: 'beginning' };
}

function isFresh(history: LoadedHistory): boolean {
  const { messages, window, now } = history;
  if (!window || !isUpToDate(history)) return false;
  return now - window.headReadAt < (messages.length > 0 ? FRESH_MS : JUST_READ_MS);
}

/** Whether all was read that this connection didn't bring by itself. */
function isUpToDate({ window, connectionRevision }: LoadedHistory): boolean {
  return window?.connectionRevision === connectionRevision && !window.deltaPending;
}

/** Whether whoever asks for the second load gets what they want from the first. */
export function isSameLoad(running: NativeImLoadOptions, asked: NativeImLoadOptions): boolean {
  const isHeadEnough = asked.earlier || !asked.recoverHead || running.recoverHead === true;
  return (
    isHeadEnough &&
    Boolean(running.earlier) === Boolean(asked.earlier) &&
    Boolean(running.prefetch) === Boolean(asked.prefetch) &&
    running.markRead === asked.markRead &&
    running.isCurrent === asked.isCurrent
  );
}
