import { parseJson } from '@/api/parseJson';
import { keyValue } from '@/platform/key-value/keyValue';
import type { ClientEventQueueScope, ClientEventRecord } from './clientEvent';

/** Events that wait to be sent, in items that are each one request. */

export interface EventItem {
  id: number;
  scope: ClientEventQueueScope;
}

const INDEX_KEY = 'client-event-items-v1';
const EVENTS_PER_ITEM = 50;
const ITEMS_PER_SCOPE = 20;

const itemKey = (id: number) => `client-event-item-v1-${id}`;

const readIndex = () => readList<EventItem>(INDEX_KEY);
const writeIndex = (items: readonly EventItem[]) => keyValue.set(INDEX_KEY, JSON.stringify(items));

export const findOldestItem = (scope: ClientEventQueueScope): EventItem | undefined =>
  readIndex().find((item) => item.scope === scope);

export const readItem = (id: number) => readList<ClientEventRecord>(itemKey(id));

export function removeItem(id: number): void {
  keyValue.remove(itemKey(id));
  writeIndex(readIndex().filter((item) => item.id !== id));
}

/** An item on its way to the server stays as it is. Gives how many old events had to go. */
export function storeEvent(
  event: ClientEventRecord,
  scope: ClientEventQueueScope,
  sentItem: number | null,
): number {
  const items = readIndex();
  const own = items.filter((item) => item.scope === scope);
  const newest = own.at(-1);
  if (newest && newest.id !== sentItem) {
    const events = readItem(newest.id);
    if (events.length < EVENTS_PER_ITEM) {
      keyValue.set(itemKey(newest.id), JSON.stringify([...events, event]));
      return 0;
    }
  }
  const id = Math.max(0, ...items.map((item) => item.id)) + 1;
  keyValue.set(itemKey(id), JSON.stringify([event]));
  writeIndex([...items, { id, scope }]);
  return own.length < ITEMS_PER_SCOPE ? 0 : dropOldest(own, sentItem);
}

function dropOldest(items: readonly EventItem[], sentItem: number | null): number {
  const oldest = items.find(({ id }) => id !== sentItem);
  if (!oldest) return 0;
  const { length } = readItem(oldest.id);
  removeItem(oldest.id);
  return length;
}

/** Only this module writes these records; a damaged one counts as empty. */
function readList<T>(key: string): T[] {
  const stored = parseJson(keyValue.get(key) ?? '');
  return Array.isArray(stored) ? stored : [];
}
