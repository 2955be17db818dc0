/*
 * Holds the text of an article being written and decides how it is saved. base is the version last
 * known to stand: with none, saving creates the article through a kept draft, and after that it
 * sends changes against base's revision. If somebody else was faster, the save ends in a conflict;
 * review then fetches their version, and keepText makes it the new base under the user's own text.
 * One task carries saving and reviewing alike, so they share busy and error.
 */
import { useState } from 'react';
import {
  isArticleDraft,
  isCommunityArticleBodyWithinLimit,
} from '@/im/model/topics/communityDrafts';
import type { CommunityArticle } from '@/im/model/topics/communityRecords';
import {
  type CommunityArticleChange,
  createCommunityArticle,
  getCommunityArticle,
  updateCommunityArticle,
} from '@/im/requests/topics/communityArticles';
import { useCommunityTask } from '@/im/session/topics/useCommunityTask';
import { useCommunityDraft } from '../../groups/useCommunityDraft';
import { useCommunityDraftGuard } from '../../groups/useCommunityDraftGuard';

/** An article while it is written. A new one is kept until it surely stands; from then on it is changed. */
export function useArticleEditor(channelId: string, article: CommunityArticle | null) {
  const [base, setBase] = useState(article);
  const [text, setText] = useState({ title: article?.title ?? '', body: article?.body ?? '' });
  const [newer, setNewer] = useState<CommunityArticle | null>(null);
  const [isSaved, setSaved] = useState(false);

  // The scope follows the article passed in, not base, so it stays the same after a new article
  // has been created: 'article:c1' for a new one in channel c1, 'article-edit:a1' for an existing
  // a1. A restored draft is put into the fields.
  const intent = useCommunityDraft(
    article ? `article-edit:${article.articleId}` : `article:${channelId}`,
    isArticleDraft,
    ({ title, body }) => setText({ title, body }),
  );
  const task = useCommunityTask(`${channelId}:article-editor`);
  // Compares with the version last saved, or with empty text for a new article. A successful save
  // gives both sides the same values, so the guard has nothing left to protect.
  const isDirty = text.title !== (base?.title ?? '') || text.body !== (base?.body ?? '');
  const guard = useCommunityDraftGuard(isDirty, intent.pending, intent.mayLeave);

  // Changes of an article go out at once: nothing is ever kept of them.
  const isReady = base !== null || intent.ready;
  const isRefused = task.error === 'community.unavailable';
  const isTooLong = !isCommunityArticleBodyWithinLimit(text.body);
  const title = text.title.trim();

  const write = (signal: AbortSignal, status: CommunityArticleChange['status']) => {
    if (base) {
      // expectedRevision says which version the text was based on, so a change made in the
      // meantime leads to a conflict and isn't overwritten.
      const change = { title, body: text.body, expectedRevision: base.revision, status };
      return updateCommunityArticle(base.articleId, change, signal);
    }
    // A restored draft goes before the fields, so a retry repeats what was first submitted. The
    // requestId comes from the intent, which lets a repeated creation be recognised as the same
    // one.
    const draft = intent.restored ?? { title, body: text.body };
    return intent.execute(draft, (requestId) =>
      createCommunityArticle(channelId, { ...draft, requestId }, signal),
    );
  };
  // A pending draft locks the fields but leaves canSave alone, as the save button is then the way
  // to retry it. Withdrawing doesn't ask for a title, yet a body that is too long blocks it,
  // because the text is sent along.
  return {
    base,
    text,
    edit: (changes: Partial<typeof text>) => {
      setText((held) => ({ ...held, ...changes }));
      setSaved(false);
    },
    intent,
    task,
    guardDialog: guard.dialog,
    isSaved,
    isTooLong,
    isEditable: !task.busy && !intent.pending && isReady && !isRefused,
    canSave: isReady && title !== '' && !isTooLong && !isRefused,
    canWithdraw: !isTooLong && !isRefused,
    newer,
    save: async (status?: CommunityArticleChange['status']): Promise<void> => {
      // The status matters for changes alone; creating an article doesn't pass it on.
      const saved = await task.run((signal) => write(signal, status));
      // Set on failure as well, so a mark left by an earlier save doesn't outlive a failed one.
      setSaved(saved !== undefined);
      if (!saved) return;
      // An answer may leave the text out.
      const body = saved.body || text.body;
      // base and text get the same body. If the answer's body is empty, the typed one stands in;
      // otherwise the field would be blanked and the next save would send nothing.
      setBase({ ...saved, body });
      setText({ title: saved.title, body });
    },
    /** Reads what somebody else made of it. */
    review: async (): Promise<void> => {
      if (!base) return;
      const latest = await task.run((signal) => getCommunityArticle(base.articleId, signal));
      if (latest) setNewer(latest);
    },
    /** What the user wrote goes on from the newer version. */
    keepText: () => {
      // The text stays untouched and just its basis moves. With base at revision 3 and newer at 5,
      // the next save expects 5 and replaces that version with the user's text.
      setBase(newer);
      setNewer(null);
      setSaved(false);
    },
  };
}
