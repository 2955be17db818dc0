import type { GroupTopic } from '@/im/model/groups/groupTopics';

/** Those that can change places. The others keep theirs. */
export function movableTopics(items: readonly GroupTopic[]): readonly GroupTopic[] {
  return items.filter(isMovable);
}

/** The list with the topic at another place, counted among those that can move; the same where nothing moves. */
export function moveTopic(
  items: readonly GroupTopic[],
  topicId: string,
  index: number,
): readonly GroupTopic[] {
  const movable = movableTopics(items);
  const from = movable.findIndex((topic) => topic.topicId === topicId);
  const topic = movable[from];
  const isPlace = Number.isInteger(index) && index >= 0 && index < movable.length;
  if (!topic || !isPlace || from === index) return items;
  const others = movable.filter((other) => other !== topic);
  const moved = [...others.slice(0, index), topic, ...others.slice(index)].values();
  return items.map((item) => (isMovable(item) ? (moved.next().value ?? item) : item));
}

function isMovable({ legacyDefault, status }: GroupTopic): boolean {
  return !legacyDefault && (status === 'active' || status === 'archived');
}
