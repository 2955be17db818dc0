import { captureError } from '@/api/log/captureError';
import { parseJson } from '@/api/parseJson';
import { keyValue } from '@/platform/key-value/keyValue';
import { createKeyedQueue } from '@/platform/queue/createKeyedQueue';

interface PendingRecordFormat<PendingRecord> {
  /** Stands before the scope in the key, as in "zant.im.red-packet.pending.v1:". */
  prefix: string;
  /** Rejects what doesn't fit, and leaves out what doesn't belong. */
  parse: (value: unknown) => PendingRecord;
  requestIdOf: (record: PendingRecord) => string;
  /** The code for a second record where one is kept. */
  occupied: string;
}

export interface PendingRecordStore<PendingRecord> {
  load: (scopeKey: string) => Promise<PendingRecord | null>;
  /** Fails while another one is kept. */
  save: (scopeKey: string, record: PendingRecord) => Promise<PendingRecord>;
  /** Another request's record stays. */
  remove: (scopeKey: string, requestId: string) => Promise<void>;
}

/**
 * Keeps a request that moves money until its outcome is known, also when the app ends: one for each
 * scope, so that nothing is paid twice.
 */
export function createPendingRecordStore<PendingRecord>(
  format: PendingRecordFormat<PendingRecord>,
): PendingRecordStore<PendingRecord> {
  const { prefix, parse, requestIdOf, occupied } = format;
  const inTurn = createKeyedQueue();

  /** An unreadable record would close its scope for good, and names no request to ask about. */
  function read(key: string): PendingRecord | null {
    const text = keyValue.get(key);
    if (text === null) return null;
    let record: PendingRecord;
    try {
      record = parse(parseJson(text));
    } catch (error) {
      captureError(error, { module: 'messages', action: 'pendingRecord', prefix });
      keyValue.remove(key);
      return null;
    }
    const stored = JSON.stringify(record);
    if (stored !== text) keyValue.set(key, stored);
    return record;
  }

  function inTurnFor<Result>(scopeKey: string, work: (key: string) => Result): Promise<Result> {
    const key = prefix + encodeURIComponent(scopeKey);
    return inTurn(key)(async () => work(key));
  }

  return {
    load: (scopeKey) => inTurnFor(scopeKey, read),
    save: (scopeKey, unchecked) =>
      inTurnFor(scopeKey, (key) => {
        if (read(key)) throw new Error(occupied);
        const record = parse(unchecked);
        keyValue.set(key, JSON.stringify(record));
        return record;
      }),
    remove: (scopeKey, requestId) =>
      inTurnFor(scopeKey, (key) => {
        const record = read(key);
        if (record && requestIdOf(record) === requestId) keyValue.remove(key);
      }),
  };
}
