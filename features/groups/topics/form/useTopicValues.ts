import { useState } from 'react';
import type { GroupTopic } from '@/im/model/groups/groupTopics';
import { emptyTopicValues, isTopicEdited, type TopicValues, topicValues } from './topicValues';

const EMPTY = emptyTopicValues();

/**
 * What the user makes of a topic, and the version of it on which that is based. What others change meanwhile
 * comes in as long as it costs the user no word; else saving fails, and the user decides.
 */
export function useTopicValues(latest: GroupTopic | null) {
  const [topic, setTopic] = useState(latest);
  const start = topic ? topicValues(topic) : EMPTY;
  const [values, setValues] = useState(start);
  const dirty = isTopicEdited(values, start);
  if (latest && latest !== topic) {
    const next = topicValues(latest);
    const isAlike = !isTopicEdited(next, start);
    if (isAlike || !dirty) setTopic(latest);
    if (!isAlike && !dirty) setValues(next);
  }
  return {
    topic,
    values,
    setValues,
    edit: (changes: Partial<TopicValues>) => setValues((held) => ({ ...held, ...changes })),
    dirty,
    giveUpEdits: () => setValues(start),
  };
}
