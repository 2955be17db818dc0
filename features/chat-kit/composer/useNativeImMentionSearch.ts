/*
 * Searches the members of a group, or of one topic in it, for a mention being typed. Each change
 * of the query restarts a short timer, and the request goes out when it runs down. An outcome is
 * stored with the key of the search it answers, and loading, error and members are all derived by
 * comparing that key with the present one.
 */
import { useEffect, useState } from 'react';
import { captureError } from '@/api/log/captureError';
import type { ImGroupMember } from '@/im/requests/groups/memberRecords';
import { listImGroupMemberPage, listImGroupTopicMemberPage } from '@/im/requests/groups/members';
import { useNativeImSelector } from '@/im/session/useNativeIm';
import { useNativeImOperationScope } from '@/im/session/useNativeImOperationScope';

interface MentionSearch {
  readonly members: readonly ImGroupMember[];
  readonly loading: boolean;
  readonly error: boolean;
  /** Whether the query is one to search for. */
  readonly searchable: boolean;
  readonly retry: () => void;
}

interface Outcome {
  readonly key: string;
  /** Null for a search that failed. */
  readonly members: readonly ImGroupMember[] | null;
}

const TYPING_MS = 250;
/**
 * Limits the search of a whole group; the topic search passes no page size.
 */
const GROUP_PAGE = 5;
const MIN_QUERY = 2;
const MAX_TOPIC_QUERY = 64;
const NOBODY: readonly ImGroupMember[] = [];

/** Looks for members once the user stops typing; an undefined query looks for nobody. */
export function useNativeImMentionSearch(
  groupId: string,
  query: string | undefined,
  topicId = '',
): MentionSearch {
  const generation = useNativeImSelector(({ session }) => session.generationRef.current);
  const userId = useNativeImSelector(({ payload }) => payload?.userId);
  const isCurrent = useNativeImOperationScope(`mention-search:${groupId}:${topicId}`);
  const [attempt, setAttempt] = useState(0);
  const [outcome, setOutcome] = useState<Outcome | null>(null);
  const sought = query?.trim() ?? '';
  const searchable = query !== undefined && isSearchable(sought, topicId !== '');
  // Everything that makes an earlier answer stale is in here, including the session, the user and
  // the retry count.
  const key = [generation, userId, groupId, topicId, attempt, sought].join(':');

  useEffect(() => {
    if (!searchable || !groupId || !isCurrent()) return;
    const abort = new AbortController();
    const { signal } = abort;
    const settle = (members: Outcome['members']) => {
      // An answer that arrives after the query changed or the session ended is dropped.
      if (!signal.aborted && isCurrent()) setOutcome({ key, members });
    };
    const timer = setTimeout(async () => {
      try {
        settle(await findMembers(groupId, topicId, sought, signal, isCurrent));
      } catch (error) {
        if (!signal.aborted && isCurrent()) {
          captureError(error, { operation: 'native_im_mention_search' });
        }
        settle(null);
      }
    }, TYPING_MS);
    // Stops a search that is still waiting for its timer as well as one whose request is already
    // out.
    return () => {
      clearTimeout(timer);
      abort.abort();
    };
  }, [searchable, groupId, topicId, sought, key, isCurrent]);

  // An outcome with another key counts as none, so a new query shows as loading at once, without
  // the previous query's members.
  const result = searchable && outcome?.key === key ? outcome : null;
  return {
    members: result?.members ?? NOBODY,
    loading: searchable && !result,
    error: result?.members === null,
    searchable,
    // A new count changes the key, which hides the failed outcome and runs the effect again,
    // typing delay included.
    retry: () => setAttempt((count) => count + 1),
  };
}

/** A topic's members can be listed without a name. */
function isSearchable(query: string, isTopic: boolean): boolean {
  // Counts code points rather than UTF-16 units, so a single emoji outside the basic plane is one
  // character and too short for a group search.
  const { length } = Array.from(query);
  if (isTopic && length === 0) return true;
  return length >= MIN_QUERY && (!isTopic || length <= MAX_TOPIC_QUERY);
}

async function findMembers(
  groupId: string,
  topicId: string,
  query: string,
  signal: AbortSignal,
  isCurrent: () => boolean,
): Promise<readonly ImGroupMember[]> {
  if (!topicId) {
    return (await listImGroupMemberPage(groupId, 1, GROUP_PAGE, query, signal)).members;
  }
  // The error thrown here ends in the effect's catch, which neither logs nor stores it while
  // `isCurrent` still answers false.
  const requireCurrent = () => {
    if (!isCurrent()) throw new Error('IM_SESSION_CHANGED');
  };
  const options = { signal, requireCurrent, view: 'directory', query };
  return (await listImGroupTopicMemberPage(groupId, topicId, undefined, options)).members;
}
