/*
 * Keeps the comments and the draft of one post in a store and changes them as the service answers.
 * `load` comes first and replaces the whole list; `loadMore` then adds pages by offset, so rows
 * that were received but not shown have to be counted. Sending, deleting and reporting wait for
 * the service and then read the state afresh, so that what changed meanwhile is kept. Once
 * `isCurrent` says no, the store stays as it is and late answers are dropped.
 */
import '@/ui/i18n/messages/messagingEntry';
import '@/ui/i18n/messages/socialComments';
import '@/ui/i18n/messages/socialPosts';
import { createStore } from 'zustand/vanilla';
import { captureError } from '@/api/log/captureError';
import { toggleMention } from '@/im/model/social/mentionTarget';
import { type ImSocialComment, parseImSocialComment } from '@/im/model/social/socialPost';
import { recordsIn } from '@/im/requests/answers';
import type { ImRequestScope } from '@/im/requests/requestIdentity';
import { isImSocialPostUnavailable } from '@/im/requests/social/posts';
import {
  createImSocialComment,
  deleteImSocialComment,
  listImSocialComments,
  reportImSocialComment,
} from '@/im/requests/socialFeed';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { t } from '@/ui/i18n/t';
import { createRowReader } from './createRowReader';

interface SocialCommentsState {
  readonly comments: readonly ImSocialComment[];
  readonly draft: string;
  readonly mentioned: readonly string[];
  readonly loading: boolean;
  readonly loadingMore: boolean;
  /** The draft is being sent. */
  readonly busy: boolean;
  /** Comments that are being deleted or reported. */
  readonly pendingIds: ReadonlySet<string>;
}

export interface SocialCommentsPorts {
  readonly isCurrent: () => boolean;
  /** Ends the requests with the page that shows the post. */
  readonly scope?: ImRequestScope;
  readonly onCreated: () => void;
  readonly onDeleted: () => void;
  readonly onError: (text: string) => void;
}

const PAGE_SIZE = 20;

/** The comments of one post, from the opening of their sheet to its end. */
export function createSocialComments(postId: number, ports: SocialCommentsPorts) {
  const { isCurrent, scope } = ports;
  const store = createStore<SocialCommentsState>(() => ({
    comments: [],
    draft: '',
    mentioned: [],
    loading: true,
    loadingMore: false,
    busy: false,
    pendingIds: new Set(),
  }));
  const { getState } = store;
  const readComments = createRowReader(parseImSocialComment, 'native_im_social_comment_row');
  // Stays false until a full page has come, so `loadMore` does nothing before `load` has
  // succeeded.
  let hasMore = false;
  /** Rows that can't be shown, or came again below newer ones, count for the next page's offset. */
  let leftOut = 0;
  /** Rises with each edit: what is written while a comment is sent stays. */
  let draftRevision = 0;

  // Checks the session at the moment of writing, so callers can use it after a wait without asking
  // first.
  const change = (changes: Partial<SocialCommentsState>) => {
    if (isCurrent()) store.setState(changes);
  };
  function fail(error: unknown, operation: string, key: MessageKey): void {
    if (!isCurrent()) return;
    captureError(error, { operation });
    ports.onError(t(key));
  }

  async function fetchPage(offset: number): Promise<readonly ImSocialComment[]> {
    const answer = await listImSocialComments(postId, PAGE_SIZE, offset, scope);
    const rows = recordsIn(answer, 'comments');
    const page = readComments(rows);
    // Judged by the rows received, not by those that could be read: one broken row in a full page
    // must not end the list. With exactly 40 comments, a third request is made and comes back
    // empty.
    hasMore = rows.length === PAGE_SIZE;
    leftOut += rows.length - page.length;
    return page;
  }

  async function load(): Promise<void> {
    try {
      change({ comments: await fetchPage(0) });
    } catch (error) {
      fail(error, 'native_im_load_comments', 'social.unableToLoad');
    }
    // Also after a failure, since `submit` and `loadMore` are refused for as long as this is true.
    change({ loading: false });
  }

  async function loadMore(): Promise<void> {
    const { loading, loadingMore, comments } = getState();
    if (loading || loadingMore || !hasMore || !isCurrent()) return;
    change({ loadingMore: true });
    try {
      // If one of the first 20 rows couldn't be read, 19 are shown and 1 is left out, and the next
      // page still starts at 20.
      const page = await fetchPage(comments.length + leftOut);
      // Read after the wait: a list taken before it would bring back a comment deleted meanwhile,
      // or lose one just added.
      const held = getState().comments;
      const isNew = ({ id }: ImSocialComment) => !held.some((comment) => comment.id === id);
      const added = page.filter(isNew);
      // Newer comments by others push known rows down into this page. With 3 known rows among 20,
      // 17 are added and the offset still moves on by 20.
      leftOut += page.length - added.length;
      change({ comments: [...held, ...added] });
    } catch (error) {
      fail(error, 'native_im_load_more_comments', 'social.unableToLoad');
    }
    change({ loadingMore: false });
  }

  async function submit(): Promise<void> {
    const { draft, mentioned, loading, busy } = getState();
    // Nothing is sent before the first page has come, because `load` replaces the list and would
    // drop the new comment from it. A draft of nothing but spaces is refused.
    if (!draft.trim() || loading || busy || !isCurrent()) return;
    const sent = draftRevision;
    change({ busy: true });
    try {
      const comment = parseImSocialComment(
        await createImSocialComment(postId, draft, mentioned, scope),
      );
      if (!comment) throw new TypeError('Invalid social comment');
      if (isCurrent()) {
        // A page that arrived during the sending may hold this comment already, so it is taken out
        // before it is put at the end.
        const others = getState().comments.filter(({ id }) => id !== comment.id);
        change({ comments: [...others, comment] });
        // Text and mentions go together: a change to either during the sending keeps both.
        if (sent === draftRevision) change({ draft: '', mentioned: [] });
        ports.onCreated();
      }
    } catch (error) {
      fail(error, 'native_im_create_comment', 'social.unableToLoad');
    }
    change({ busy: false });
  }

  /** Once at a time for each comment. Tells whether it was done. */
  async function act(id: string, action: () => Promise<unknown>, failure: Failure) {
    if (!isCurrent() || getState().pendingIds.has(id)) return false;
    // A new set each time, because one changed in place would look the same to anyone who compares
    // snapshots by reference.
    change({ pendingIds: new Set([...getState().pendingIds, id]) });
    let isDone = false;
    try {
      await action();
      // When the session ended during the wait, the answer is no, and the caller leaves the list
      // alone.
      isDone = isCurrent();
    } catch (error) {
      fail(error, failure.operation, failure.key);
    }
    // Starts from the present set, as other comments may have joined or left it during the wait.
    change({ pendingIds: new Set([...getState().pendingIds].filter((each) => each !== id)) });
    return isDone;
  }

  // The comment leaves the list only after the service has answered, so a failed one can be tried
  // again. One comment fewer also lowers the next offset by one, in step with the service's
  // shorter list.
  async function remove({ id }: ImSocialComment): Promise<void> {
    const ask = () =>
      deleteImSocialComment(id, scope).catch((error) => {
        // An earlier request had deleted it, and its answer got lost.
        if (!isImSocialPostUnavailable(error)) throw error;
      });
    const isDone = await act(id, ask, {
      operation: 'native_im_delete_comment',
      key: 'social.commentDeleteFailed',
    });
    if (!isDone) return;
    change({ comments: getState().comments.filter((comment) => comment.id !== id) });
    ports.onDeleted();
  }

  return {
    subscribe: store.subscribe,
    getSnapshot: getState,
    load,
    loadMore,
    submit,
    remove,
    // Resolves to false after a failure, and also when the comment is already being reported or
    // deleted.
    report: ({ id }: ImSocialComment) =>
      act(id, () => reportImSocialComment(id, 'other', scope), {
        operation: 'native_im_report_comment',
        key: 'social.reportSubmitFailed',
      }),
    write: (draft: string) => {
      draftRevision += 1;
      change({ draft });
    },
    toggleMention: (socialUid: string) => {
      draftRevision += 1;
      change({ mentioned: toggleMention(getState().mentioned, socialUid) });
    },
  };
}

/**
 * What `act` hands to `fail`: `operation` labels the captured error, and `key` selects the text
 * the user gets.
 */
interface Failure {
  readonly operation: string;
  readonly key: MessageKey;
}
