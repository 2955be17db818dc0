/*
 * Joins the parts of a search page: the typed text drives the search, its results become rows, and
 * the rows in sight decide whose profiles and relationships are loaded. The list reports visible
 * rows through `showRows` as indexes, which are looked up anew in the current rows on each render.
 */
import { useState } from 'react';
import type { MessageSearchMode } from '@/im/session/contacts/directorySearch';
import { useNativeImMessageSearch } from '@/im/session/contacts/useNativeImMessageSearch';
import { useNativeImSearchRelations } from '@/im/session/contacts/useNativeImSearchRelations';
import { useNativeImProfilesOf } from '@/im/session/useNativeImProfilesOf';
import { buildSearchRows } from './searchRows';
import { useSearchActions } from './useSearchActions';

/** What a search page shows and does. */
export function useSearchController(mode: MessageSearchMode) {
  const [text, setText] = useState('');
  // Starts out as `mode` and changes apart from it; `mode` stays the one the page was opened with.
  const [target, setTarget] = useState(mode);
  const found = useNativeImMessageSearch(text, mode, target);
  const rows = buildSearchRows(found);

  const [rowsInSight, setRowsInSight] = useState<readonly number[]>([]);
  useNativeImProfilesOf(
    rowsInSight.flatMap((index) => {
      // May be undefined: the indexes come from an earlier report, and the list can have become
      // shorter since. The empty array below then adds nothing.
      const row = rows[index];
      const isPrivate = row?.kind === 'message' && row.message.conversationKind === 'private';
      return isPrivate ? row.message.targetId : [];
    }),
  );
  const relations = useNativeImSearchRelations(
    rowsInSight.flatMap((index) => {
      const row = rows[index];
      // Holds for 'uid', 'user' and 'address' rows alike, as these carry a `user`. Somebody in
      // sight in two sections is named twice.
      return row && 'user' in row ? row.user.socialUid : [];
    }),
  );
  const actions = useSearchActions({
    mode,
    text,
    groups: found.groups,
    relations,
    saveHistory: found.saveHistory,
  });

  return {
    text,
    // The notice is cleared by hand because an added space leaves the scope of `useSearchActions`
    // as it was, and the old notice would stay.
    changeText: (next: string) => {
      setText(next);
      actions.clearNotice();
    },
    target,
    /** The directory is asked at once, unless it has answered the same before. */
    changeTarget: (next: MessageSearchMode) => {
      setTarget(next);
      found.search({ reuseCurrentResult: true });
    },
    found,
    rows,
    showRows: setRowsInSight,
    relations,
    actions,
  };
}
