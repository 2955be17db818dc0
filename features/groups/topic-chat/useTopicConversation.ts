import { useEffect, useEffectEvent } from 'react';
import { invalidateGroupTopicAccess } from '@/im/session/topics/topicAccess';
import { useGroupTopicAccess } from '@/im/session/topics/useGroupTopicAccess';
import { useScopedState } from '@/im/session/useScopedState';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { findLostAccess } from './findLostAccess';
import { useTopicRecord } from './useTopicRecord';

/** One topic as the user may see it now: to be read, to be joined, or lost. */
export function useTopicConversation(
  groupId: string,
  topicId: string,
  onAccessRevoked: (lost: 'channel' | 'group') => void,
) {
  const access = useGroupTopicAccess(groupId);
  const record = useTopicRecord(topicId, access);
  const { topic, error, busy } = record;
  // What the messages said counts until the user's rights change.
  const [refusal, setRefusal] = useScopedState<MessageKey | null>(access, null);
  const blocking = refusal ?? (error === 'community.unavailable' ? error : null);
  const isOpen = topic?.canRead === true || topic?.joined === false;
  const isLost = blocking !== null || (topic !== null && !isOpen && !busy && error === null);

  const leave = useEffectEvent(async (signal: AbortSignal) => {
    const lost = await findLostAccess(access, signal);
    if (!lost) return;
    onAccessRevoked(lost);
    invalidateGroupTopicAccess(groupId);
  });
  useEffect(() => {
    if (!isLost) return;
    const abort = new AbortController();
    void leave(abort.signal);
    return () => abort.abort();
  }, [isLost]);

  return {
    access,
    /** Whatever is known of it, unless the user was refused. */
    topic: blocking ? null : topic,
    blocking,
    error: blocking ? null : error,
    isLost,
    onRefused: setRefusal,
    reload: record.reload,
    /** Asks anew for all that hangs on the user's rights. */
    checkAccess: () => invalidateGroupTopicAccess(groupId),
  };
}
