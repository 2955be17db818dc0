/*
 * Joins the search object to React: a change of query starts a search through the effect, and the
 * search's state comes back through useSyncExternalStore.
 */
import { useEffect, useSyncExternalStore } from 'react';
import type { ImGovernanceCandidate } from '@/im/model/groups/governanceRecords';
import { useScopedObject } from '@/im/session/useScopedObject';
import { useScopedState } from '@/im/session/useScopedState';
import { CandidateSearch } from './CandidateSearch';

interface Choice {
  readonly query: string;
  readonly chosen: ImGovernanceCandidate | null;
}

/** Who may get a group, and who of them is to. */
export function useCandidates(groupId: string, isCurrent: () => boolean) {
  const search = useScopedObject(isCurrent, () => new CandidateSearch(groupId, isCurrent));
  const { items, next, busy, failed } = useSyncExternalStore(search.subscribe, search.getState);
  const [{ query, chosen }, setChoice] = useScopedState<Choice>(isCurrent, {
    query: '',
    chosen: null,
  });

  // Runs on mount too, with the query still empty, so a first page is read without typing. The
  // cleanup stops the timer and the read of the former query.
  useEffect(() => {
    search.search(query);
    return search.end;
  }, [search, query]);

  return {
    items: items ?? [],
    hasMore: next !== 0,
    busy,
    failed,
    query,
    chosen,
    /** Another search is another choice. */
    setQuery: (text: string) => setChoice({ query: text, chosen: null }),
    // Keeps the query as it is, so the effect doesn't search again.
    choose: (candidate: ImGovernanceCandidate) => setChoice({ query, chosen: candidate }),
    reload: search.reload,
    loadMore: search.loadMore,
  };
}
