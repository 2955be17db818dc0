import type { NativeImConversation } from '../model/nativeImConversation';
import type { ImGroupRecord } from '../requests/groups/groups';
import type { LegacyImHistory } from '../storage/legacyCache';

export type LegacyLists = Pick<LegacyImHistory, 'owner' | 'conversations' | 'groups'>;

type Conversations = readonly NativeImConversation[];

const marked = new WeakMap<NativeImConversation, NativeImConversation>();

/** With the older service's chats. Of one that the service of today knows, too, its own record counts. */
export function withLegacyConversations(held: Conversations, legacy: Conversations): Conversations {
  const heldKeys = new Set(held.map(({ key }) => key));
  const legacyKeys = new Set(legacy.map(({ key }) => key));
  return [
    ...held.map((record) => (legacyKeys.has(record.key) ? mark(record) : record)),
    ...legacy.filter(({ key }) => !heldKeys.has(key)),
  ];
}

/** With the older service's groups, in which nobody writes any more. */
export function withLegacyGroups(
  held: readonly ImGroupRecord[],
  legacy: readonly ImGroupRecord[],
): readonly ImGroupRecord[] {
  const ids = new Set(held.map(({ id }) => id));
  return [...held, ...legacy.filter(({ id }) => !ids.has(id))];
}

/** The same copy each time, so that its row isn't drawn anew. */
function mark(record: NativeImConversation): NativeImConversation {
  const known = marked.get(record) ?? { ...record, hasLegacyHistory: true };
  marked.set(record, known);
  return known;
}
