import type { GroupTopic, GroupTopicsPage } from '@/im/model/groups/groupTopics';

/** Until when a topic, or a page of them, is as the service tells it, and may be shown at all. */
interface Lifetimes {
  readonly freshUntil: number;
  readonly retainUntil: number;
}

/** What is held of a group's topics: the first page, and those of later pages behind it. */
export interface TopicPageEntry extends Lifetimes {
  readonly groupId: string;
  readonly page: GroupTopicsPage;
  readonly lifetimes: ReadonlyMap<string, Lifetimes>;
  /** What the page falls back to when a later topic has become too old. */
  readonly first: {
    readonly topicIds: ReadonlySet<string>;
    readonly nextCursor?: string;
    readonly hasMore: boolean;
  };
}

export interface RememberTopicsOptions {
  /** The caller has put later topics behind the ones that are held. */
  readonly append?: boolean;
  /** Which topics were just read; all where left out. */
  readonly freshTopicIds?: readonly string[];
  /** Keeps later topics, however old: somebody looks at them. */
  readonly retainLoaded?: boolean;
}

export const GROUP_TOPICS_FRESH_TTL_MS = 300_000;
const RETAIN_MS = 1_800_000;

/** The entry with the page in it; undefined when the page no longer follows what is held. */
export function storeTopicsPage(
  held: TopicPageEntry | undefined,
  groupId: string,
  page: GroupTopicsPage,
  { append = false, freshTopicIds, retainLoaded = false }: RememberTopicsOptions,
  now: number,
): TopicPageEntry | undefined {
  const base = held?.page.orderRevision === page.orderRevision ? held : undefined;
  const ids = page.items.map(({ topicId }) => topicId);
  const read = freshTopicIds ? ids.filter((id) => freshTopicIds.includes(id)) : ids;
  const span = { freshUntil: now + GROUP_TOPICS_FRESH_TTL_MS, retainUntil: now + RETAIN_MS };
  const lifetimes = new Map([...(base?.lifetimes ?? []), ...read.map((id) => [id, span] as const)]);
  if (append) return base && { ...base, page, lifetimes };

  const carried = base ? laterTopics(base, ids, retainLoaded, now) : [];
  if (retainLoaded) {
    for (const { topicId } of carried) {
      const freshUntil = lifetimes.get(topicId)?.freshUntil ?? 0;
      lifetimes.set(topicId, { freshUntil, retainUntil: span.retainUntil });
    }
  }
  const { nextCursor, hasMore } = page;
  const first = { topicIds: new Set(ids), nextCursor, hasMore };
  if (!base || carried.length === 0) return { ...span, groupId, page, lifetimes, first };
  const whole = {
    ...page,
    items: [...page.items, ...carried],
    nextCursor: base.page.nextCursor,
    hasMore: base.page.hasMore,
  };
  return { ...span, groupId, page: whole, lifetimes, first };
}

/** The entry as it may be shown now; undefined when it is too old. */
export function currentTopicsEntry(entry: TopicPageEntry, now: number): TopicPageEntry | undefined {
  if (entry.retainUntil <= now) return undefined;
  const { page, first, lifetimes } = entry;
  const isKept = ({ topicId }: GroupTopic) =>
    first.topicIds.has(topicId) || (lifetimes.get(topicId)?.retainUntil ?? 0) > now;
  if (page.items.every(isKept)) return entry;
  const items = page.items.filter(({ topicId }) => first.topicIds.has(topicId));
  const { nextCursor, hasMore } = first;
  return { ...entry, page: { ...page, items, nextCursor, hasMore } };
}

/** Those behind the first page that aren't in the new one. */
function laterTopics(
  { page, first, lifetimes }: TopicPageEntry,
  newIds: readonly string[],
  retainLoaded: boolean,
  now: number,
): readonly GroupTopic[] {
  return page.items.filter(
    ({ topicId }) =>
      !newIds.includes(topicId) &&
      !first.topicIds.has(topicId) &&
      (retainLoaded || (lifetimes.get(topicId)?.retainUntil ?? 0) > now),
  );
}
