/*
 * Holds what the management of titles needs beyond the catalogue: the draft, the lookup before a
 * deletion and the rules for when a change may start. Every change goes through one function,
 * which clears old failures and findings, sends the change and tells whether it worked. Deleting
 * takes two steps: a lookup whose finding opens the dialog, then the change itself.
 */
import { useEffect, useState, useSyncExternalStore } from 'react';
import type { GroupTitle, GroupTitleColor } from '@/im/model/groups/groupTitles';
import type { GroupTitleChange } from '@/im/requests/groups/titles';
import { useScopedObject } from '@/im/session/useScopedObject';
import { TitleReferences } from './TitleReferences';
import { useGroupTitles } from './useGroupTitles';

export interface TitleDraft {
  readonly titleId: string;
  readonly name: string;
  readonly color: GroupTitleColor;
  /**
   * Decides whether saving creates the title or edits it; it isn't sent along.
   */
  readonly isNew: boolean;
}

const MAX_TITLES = 32;

export function useTitlesManager(groupId: string, isOpen: boolean, onChanged: () => void) {
  const titles = useGroupTitles(groupId, isOpen, onChanged);
  const { catalog, failed, busy } = titles;
  const [draft, setDraft] = useState<TitleDraft | null>(null);
  const [hasFailed, setFailed] = useState(false);
  const mayManage = catalog?.canManage === true;
  // As one string, the scope changes when any part does. Losing the right to manage or closing the
  // sheet thus starts with an empty lookup.
  const lookupScope = JSON.stringify([groupId, titles.userId, isOpen, mayManage]);
  const references = useScopedObject(lookupScope, () => new TitleReferences(groupId));
  // Given back as the cleanup, so a lookup that is replaced or unmounted gets aborted.
  useEffect(() => references.forget, [references]);
  const lookup = useSyncExternalStore(references.subscribe, references.getState);
  // A running lookup blocks as well, so the order or a title can't be changed while its deletion
  // is being prepared.
  const canManage = isOpen && mayManage && !failed && !busy && !lookup.isLooking;

  const change = async (wanted: GroupTitleChange): Promise<boolean> => {
    setFailed(false);
    // Dropping the finding also closes the dialog, before the request has ended.
    references.forget();
    try {
      await titles.change(wanted);
      return true;
    } catch {
      setFailed(true);
      return false;
    }
  };
  return {
    titles: catalog?.titles ?? [],
    isLoading: titles.loading,
    isLooking: lookup.isLooking,
    isBusy: busy,
    hasFailed: failed || hasFailed || lookup.failed,
    isForOthers: catalog?.canManage === false,
    canManage,
    canAdd: canManage && catalog.titles.length < MAX_TITLES,
    reload: titles.reload,
    draft,
    setDraft,
    // The id is made here and kept in the draft, so saving again after a failure sends the same
    // one.
    add: () => setDraft({ titleId: newTitleId(), name: '', color: 'slate', isNew: true }),
    edit: ({ titleId, name, color }: GroupTitle) =>
      setDraft({ titleId, name, color, isNew: false }),
    save: async ({ isNew, ...title }: TitleDraft) => {
      // The draft goes away only on success; after a failure the form keeps what was typed.
      if (await change({ kind: isNew ? 'create' : 'edit', ...title })) setDraft(null);
    },
    move: (titleId: string, by: 1 | -1) => {
      const titleIds = swapNeighbours(catalog?.titles ?? [], titleId, by);
      // At either end of the list there is no new order, and nothing is sent.
      if (titleIds) void change({ kind: 'order', titleIds });
    },
    askToRemove: (title: GroupTitle) => {
      setFailed(false);
      if (canManage) void references.look(title);
    },
    /** The title that the user is asked about. */
    removal: canManage ? lookup.found : null,
    keep: references.forget,
    remove: ({ titleId }: GroupTitle) => void change({ kind: 'delete', titleId }),
  };
}

/**
 * A UUID has 36 characters, four of them hyphens, which leaves 32.
 */
function newTitleId(): string {
  return crypto.randomUUID().replaceAll('-', '');
}

/** Undefined where there is no neighbour. */
function swapNeighbours(
  titles: readonly GroupTitle[],
  titleId: string,
  by: 1 | -1,
): string[] | undefined {
  const ids = titles.map((title) => title.titleId);
  const index = ids.indexOf(titleId);
  const other = ids[index + by];
  // The index needs its own check: for an unknown title and a step of 1, the neighbour would be
  // found at place 0. For a, b, c, moving b by -1 gives b, a, c, and moving a by -1 gives
  // undefined.
  if (index === -1 || other === undefined) return undefined;
  ids[index + by] = titleId;
  ids[index] = other;
  return ids;
}
