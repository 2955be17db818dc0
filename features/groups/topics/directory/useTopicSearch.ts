/*
 * Runs a paged topic search. What is typed and what was submitted are separate states, and the
 * resource key holds only the submitted search and the cursor, so typing alone doesn't change it.
 * Paging back and forth only shortens or extends the list of cursors.
 */
import { useState } from 'react';
import { emptyGroupTopicProfile, type GroupTopicsPage } from '@/im/model/groups/groupTopics';
import { type GroupTopicSearch, searchGroupTopics } from '@/im/requests/groups/topics';
import { useCommunityResource } from '@/im/session/topics/useCommunityResource';
import { useGroupTopicAccess } from '@/im/session/topics/useGroupTopicAccess';

const FIRST_PAGE = [''];

/** Looks for topics of a group, by what they are called and where they are. Nothing is asked before a press. */
export function useTopicSearch(groupId: string) {
  const access = useGroupTopicAccess(groupId);
  const [text, setText] = useState('');
  const [region, setRegion] = useState(emptyGroupTopicProfile().region);
  const [search, setSearch] = useState<GroupTopicSearch | null>(null);
  /** Of the pages up to the one that is shown. */
  const [cursors, setCursors] = useState(FIRST_PAGE);
  // The last cursor belongs to the shown page: after two steps forward the list has three entries,
  // and going back drops the third.
  const cursor = cursors.at(-1);
  const resource = useCommunityResource<GroupTopicsPage | null>(
    ['group-topic-search', groupId, access.revision, JSON.stringify(search), cursor].join(':'),
    async (signal) => {
      if (!search) return null;
      access.requireCurrent();
      const page = await searchGroupTopics(groupId, search, signal, cursor || undefined);
      // Access may end while the request runs, so it is checked again before the page is used.
      access.requireCurrent();
      return page;
    },
  );
  const { value: results, busy, error, refresh } = resource;
  const next = results?.hasMore ? results.nextCursor : undefined;
  return {
    access,
    text,
    setText,
    region,
    setRegion,
    results,
    busy,
    error,
    refresh,
    // Cursors of the former search don't fit a new one, so paging starts over.
    submit: () => {
      setCursors(FIRST_PAGE);
      setSearch({ query: text.trim(), region });
    },
    previous: cursors.length > 1 ? () => setCursors(cursors.slice(0, -1)) : null,
    next: next ? () => setCursors([...cursors, next]) : null,
  };
}
