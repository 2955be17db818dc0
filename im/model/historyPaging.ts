import type { NativeImMessage } from './nativeImMessage';

/** The time before which older history is asked for; 0 when there is none to go by. */
export function nativeImHistoryCursor(messages: readonly NativeImMessage[]): number {
  let cursor = Number.POSITIVE_INFINITY;
  for (const { sentTime } of messages) if (sentTime > 0) cursor = Math.min(cursor, sentTime);
  return Number.isFinite(cursor) ? cursor : 0;
}

/** Only a full page may have more behind it. */
export function nativeImHistoryHasMore(count: number, pageSize: number): boolean {
  return pageSize > 0 && count >= pageSize;
}
