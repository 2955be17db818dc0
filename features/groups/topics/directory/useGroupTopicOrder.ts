/*
 * Keeps a draft of the topic page while its order is edited, and sends the whole order in one
 * request. Beginning puts the page into the draft, and moving rearranges the draft alone. Saving
 * writes the result back through setPage, and cancelling drops it. As long as there is a draft,
 * callers see it instead of the page that was passed in.
 */
import type { GroupTopicsPage } from '@/im/model/groups/groupTopics';
import { saveGroupTopicOrder } from '@/im/requests/groups/topicChanges';
import { listGroupTopics } from '@/im/requests/groups/topics';
import { classifyCommunityFailure } from '@/im/session/groups/communityFailure';
import { useCommunityTask } from '@/im/session/topics/useCommunityTask';
import type { GroupTopicAccess } from '@/im/session/topics/useGroupTopicAccess';
import { useScopedState } from '@/im/session/useScopedState';
import { movableTopics, moveTopic } from './topicOrder';

interface OrderDraft {
  /**
   * The movable topics as they stood at the beginning. Dirty compares with these, so moving a
   * topic away and back again counts as no change.
   */
  readonly startIds: readonly string[];
  readonly page: GroupTopicsPage;
}

const idsOf = ({ items }: GroupTopicsPage) => movableTopics(items).map(({ topicId }) => topicId);

/** The order of a group's topics while somebody changes it. It is saved as a whole; another access ends it. */
export function useGroupTopicOrder(
  groupId: string,
  access: GroupTopicAccess,
  page: GroupTopicsPage | null,
  setPage: (page: GroupTopicsPage) => void,
) {
  const task = useCommunityTask(`group-topic-order:${groupId}:${access.revision}`);
  const [draft, setDraft] = useScopedState<OrderDraft | null>(access, null);
  const shown = draft?.page ?? page;
  const isFree = () => access.current() && !task.busy;
  const dirty =
    draft !== null && idsOf(draft.page).some((id, index) => id !== draft.startIds[index]);

  /** The user's order stays; only the revision that it is based on is another. */
  async function takeNewRevision(signal: AbortSignal): Promise<void> {
    const { canCreate, orderRevision } = await listGroupTopics(groupId, signal);
    access.requireCurrent();
    // Without this right the draft keeps its old revision.
    if (!canCreate) return;
    // Works on the latest draft, and leaves null alone if there is none by now.
    setDraft((latest) => latest && { ...latest, page: { ...latest.page, orderRevision } });
  }

  const drop = () => {
    setDraft(null);
    task.setError(null);
  };
  return {
    ...task,
    page: shown,
    children: shown ? movableTopics(shown.items) : [],
    ordering: draft !== null,
    dirty,
    begin: () => {
      if (!page?.canCreate || !isFree()) return;
      task.setError(null);
      setDraft({ startIds: idsOf(page), page });
    },
    move: (topicId: string, index: number) => {
      if (!isFree()) return;
      setDraft(
        (latest) =>
          latest && {
            ...latest,
            page: { ...latest.page, items: moveTopic(latest.page.items, topicId, index) },
          },
      );
    },
    cancel: () => {
      if (!task.busy) drop();
    },
    save: async (): Promise<void> => {
      if (!draft || !isFree()) return;
      // An unchanged order needs no request; ordering just ends.
      if (!dirty) return drop();
      const { orderRevision, hasMore } = draft.page;
      const saved = await task.run(async (signal) => {
        access.requireCurrent();
        try {
          const order = { topicIds: idsOf(draft.page), orderRevision };
          return await saveGroupTopicOrder(groupId, order, signal);
        } catch (error) {
          // The new revision is fetched before the error goes on, so the user still sees the
          // conflict and the next save sends the same order on the new revision.
          if (classifyCommunityFailure(error) === 'conflict') await takeNewRevision(signal);
          throw error;
        }
      });
      // Without a result the draft stays, so the user's order isn't lost and can be saved again.
      if (!saved || !access.current()) return;
      // The old cursor belongs to the old order, so the one from the answer takes its place, and
      // only where the page had more to load.
      setPage({
        ...draft.page,
        orderRevision: saved.orderRevision,
        nextCursor: hasMore ? saved.nextCursor : undefined,
      });
      setDraft(null);
    },
  };
}
