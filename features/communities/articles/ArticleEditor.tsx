/*
 * Draws the form for writing, changing, publishing and withdrawing an article. State and rules
 * live in useArticleEditor; this component turns them into fields, notices and buttons, and hands
 * edits and saves back. Which buttons appear depends on the version last saved, not on the article
 * passed in, so they change as soon as a save succeeds. Notices about kept drafts and conflicts
 * sit around the fields, because they explain why a field is locked or a save was refused.
 */
import '@/ui/i18n/messages/communityDrafts';
import type { CommunityArticle } from '@/im/model/topics/communityRecords';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { CommunityError } from '../../groups/CommunityError';
import { CommunityField } from '../../groups/CommunityField';
import { CommunityNotice } from '../../groups/CommunityNotice';
import { PendingDraft, UnreadableDraft } from '../forms/DraftRecovery';
import { RevisionConflict } from '../forms/RevisionConflict';
import { openArticle } from './openArticle';
import { useArticleEditor } from './useArticleEditor';

interface ArticleEditorProps {
  channelId: string;
  /** Null for a new one. */
  article: CommunityArticle | null;
}

const MAX_TITLE = 120;
/**
 * The field's own limit. The hook checks the body separately with isTooLong, which also covers
 * text that wasn't typed here, such as a restored draft.
 */
const MAX_BODY = 32_768;
const BODY_ROWS = 14;

export function ArticleEditor({ channelId, article }: ArticleEditorProps) {
  const t = useT();
  const editor = useArticleEditor(channelId, article);
  const { base, text, intent, task, newer, edit, save, isEditable, canSave } = editor;
  // A new article needs the draft store, because its creation runs through the intent. An existing
  // one is changed without it and passes. The return must stay below the hooks, as React needs
  // them called in the same order on every render.
  if (!base && !intent.available) return <CommunityNotice message={t('community.unavailable')} />;

  // base is null until a new article has been created, so that one counts as unpublished.
  const isPublished = base?.status === 'published';
  // The label for saving without a status. On a published article that changes what readers see,
  // hence the different wording.
  const saveKey = isPublished ? 'community.publishRevision' : 'community.saveDraft';
  // A new article has one button, to save the draft. A saved but unpublished one, withdrawn
  // included, adds publishing and opening; a published one has the revision, withdrawing and
  // opening. While a submission is pending the first button repeats the original instead, so its
  // label changes. The conflict box needs a base, as a new article has no earlier version to clash
  // with, and newer stays null until the user has asked to review it.
  return (
    <>
      {editor.guardDialog}
      <UnreadableDraft intent={intent} task={task} />
      {isPublished ? <CommunityNotice message={t('community.publishedEditHint')} /> : null}
      <CommunityField
        label={t('community.articleTitle')}
        value={text.title}
        maxLength={MAX_TITLE}
        editable={isEditable}
        onChangeText={(title) => edit({ title })}
      />
      <CommunityField
        label={t('community.articleBody')}
        value={text.body}
        maxLength={MAX_BODY}
        multiline
        rows={BODY_ROWS}
        editable={isEditable}
        onChangeText={(body) => edit({ body })}
      />
      {editor.isTooLong ? <CommunityNotice message={t('community.articleTooLong')} /> : null}
      <CommunityError error={task.error} />
      <PendingDraft intent={intent} task={task} />
      {editor.isSaved ? <CommunityNotice message={t('community.saved')} /> : null}
      <RevisionConflict
        hasConflict={task.error === 'community.conflict' && base !== null}
        newer={
          newer && [
            t('community.articleRevisionChanged', {
              revision: newer.revision,
              title: newer.title,
            }),
            newer.body,
          ]
        }
        onReview={() => void editor.review()}
        onKeep={editor.keepText}
      />
      <AppButton
        text={t(intent.pending ? 'community.retryOriginal' : saveKey)}
        loading={task.busy}
        disabled={!canSave}
        onPress={() => void save()}
      />
      {base && !isPublished ? (
        <AppButton
          text={t('community.publish')}
          loading={task.busy}
          disabled={!canSave}
          onPress={() => void save('published')}
        />
      ) : null}
      {isPublished ? (
        <AppButton
          variant="outline"
          intent="neutral"
          text={t('community.withdraw')}
          disabled={!editor.canWithdraw}
          onPress={() => void save('withdrawn')}
        />
      ) : null}
      {base ? (
        <AppButton
          variant="ghost"
          text={t('community.openArticle')}
          // A covered editor would miss what became of it.
          disabled={task.busy}
          onPress={() => openArticle(base.articleId)}
        />
      ) : null}
    </>
  );
}
