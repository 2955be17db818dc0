/*
 * Opens the article editor for an existing article or for a new one in a channel, depending on
 * whether an article id is given. Each way loads its record first and shows the editor if the
 * record grants the right; otherwise a gate shows the error, a retry or the refusal. The loaded
 * record goes through `useKeptValue`, and the editor is drawn from that kept value instead of from
 * the resource.
 */
import '@/ui/i18n/messages/communityArticles';
import '@/ui/i18n/messages/communityForms';
import '@/ui/i18n/messages/communityErrors';
import { isArticleDraft } from '@/im/model/topics/communityDrafts';
import { getCommunityArticle } from '@/im/requests/topics/communityArticles';
import { getCommunityChannel } from '@/im/requests/topics/communityChannels';
import { useCommunityResource } from '@/im/session/topics/useCommunityResource';
import { useKeptValue } from '@/im/session/topics/useKeptValue';
import { useT } from '@/ui/i18n/t';
import { CommunityIdentity } from '../groups/CommunityIdentity';
import { CommunityShell } from '../groups/CommunityShell';
import { ArticleEditor } from './articles/ArticleEditor';
import { FormGateState } from './forms/FormGateState';
import { LeftoverDraft } from './forms/LeftoverDraft';

interface CommunityArticleEditorScreenProps {
  /** Where a new article belongs. */
  channelId?: string;
  /** The article to be changed. */
  articleId?: string;
}

export function CommunityArticleEditorScreen(props: CommunityArticleEditorScreenProps) {
  // An article id wins over a channel id. The chosen id is also the key, so another article or
  // channel mounts a new page and no state of the old one stays.
  const { articleId, channelId = '' } = props;
  return (
    <CommunityIdentity>
      {articleId ? (
        <ExistingArticle key={articleId} articleId={articleId} />
      ) : (
        <NewArticle key={channelId} channelId={channelId} />
      )}
    </CommunityIdentity>
  );
}

/** Both show the editor to those who may use it, and keep it while the page is covered: nothing gets lost. */
function ExistingArticle({ articleId }: { articleId: string }) {
  const t = useT();
  // The suffix gives the editor a resource key of its own, apart from the bare article id under
  // which the reading page loads the same article.
  const resource = useCommunityResource(`${articleId}:editor`, (signal) =>
    getCommunityArticle(articleId, signal),
  );
  // Until an article is there, the gate gets no refusal and shows the state of the request. An
  // article without `canEdit` is what makes it a refusal.
  const article = useKeptValue(articleId, resource);
  return (
    <CommunityShell title={t('community.editArticle')}>
      {article?.canEdit ? (
        <ArticleEditor channelId={article.channelId} article={article} />
      ) : (
        <FormGateState
          error={resource.error}
          refresh={resource.refresh}
          refusal={article && t('community.unavailable')}
        />
      )}
    </CommunityShell>
  );
}

/**
 * Writing needs both the right to post and a channel of the kind 'articles'. A text channel in
 * which the user may post is refused as well.
 */
function NewArticle({ channelId }: { channelId: string }) {
  const t = useT();
  const resource = useCommunityResource(`${channelId}:new-article`, (signal) =>
    getCommunityChannel(channelId, signal),
  );
  const channel = useKeptValue(channelId, resource);
  // Tells a real refusal from a request that is still running or failed for another reason. It
  // counts only where the editor is not shown: then a loaded channel, or the error
  // 'community.unavailable', brings up the draft left over for this channel. A failed connection
  // alone does not.
  const isRefused = channel !== null || resource.error === 'community.unavailable';
  return (
    <CommunityShell title={t('community.writeArticle')}>
      {channel?.canPost && channel.kind === 'articles' ? (
        <ArticleEditor channelId={channelId} article={null} />
      ) : (
        <>
          <FormGateState
            error={resource.error}
            refresh={resource.refresh}
            refusal={channel && t('community.readOnly')}
          />
          {isRefused ? (
            <LeftoverDraft scope={`article:${channelId}`} isDraft={isArticleDraft} />
          ) : null}
        </>
      )}
    </CommunityShell>
  );
}
