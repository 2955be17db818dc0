/*
 * Shows one article with its status, text and the actions its record allows. `ArticlePage` loads
 * the record and draws error, loading state and content side by side; `Article` then works from
 * the loaded record alone. Editing and discussing are pages of their own, reached by pushing a
 * route with the article's or the thread's id, so that going back leads here.
 */
import '@/ui/i18n/messages/communityArticles';
import { router } from 'expo-router';
import type { CommunityArticle } from '@/im/model/topics/communityRecords';
import { getCommunityArticle } from '@/im/requests/topics/communityArticles';
import { useCommunityResource } from '@/im/session/topics/useCommunityResource';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { CommunityCard } from '../groups/CommunityCard';
import { CommunityError } from '../groups/CommunityError';
import { CommunityIdentity } from '../groups/CommunityIdentity';
import { CommunityLoading } from '../groups/CommunityLoading';
import { CommunityNotice } from '../groups/CommunityNotice';
import { CommunityShell } from '../groups/CommunityShell';
import { articleStatusKey } from './articles/articleStatusKey';
import { CommunityArticleHistory } from './articles/CommunityArticleHistory';

interface CommunityArticleScreenProps {
  articleId: string;
}

/**
 * The key mounts a new page for another article id, so nothing held for the former article shows
 * under the new one.
 */
export function CommunityArticleScreen({ articleId }: CommunityArticleScreenProps) {
  return (
    <CommunityIdentity>
      <ArticlePage key={articleId} articleId={articleId} />
    </CommunityIdentity>
  );
}

function ArticlePage({ articleId }: CommunityArticleScreenProps) {
  const t = useT();
  // The value is taken straight from the resource, with no kept copy as in the editor: this page
  // holds no input that could get lost. The signal is passed on so that the request can be
  // aborted.
  const { value, busy, error, refresh } = useCommunityResource(articleId, (signal) =>
    getCommunityArticle(articleId, signal),
  );
  // The three parts do not exclude each other. The loading state needs a missing value, so a
  // refresh with an article at hand leaves the article in place, and an error stands above it. An
  // empty title falls back to the general one.
  return (
    <CommunityShell title={value?.title || t('community.article')}>
      <CommunityError error={error} retry={refresh} />
      {busy && !value ? <CommunityLoading /> : null}
      {value ? <Article article={value} /> : null}
    </CommunityShell>
  );
}

/**
 * `canEdit` opens both the edit button and the history, so a plain reader gets neither and the
 * history is not mounted for them. The discussion hangs on `threadId` alone: an article without a
 * thread has no such button, whoever reads it.
 */
function Article({ article }: { article: CommunityArticle }) {
  const t = useT();
  const { articleId, title, body, status, canEdit, threadId } = article;
  return (
    <>
      <CommunityNotice message={t(articleStatusKey(status))} />
      <CommunityCard>
        <Text className="font-bold">{title}</Text>
        <Text selectable>{body}</Text>
      </CommunityCard>
      {canEdit ? (
        <>
          <AppButton
            variant="outline"
            text={t('community.editArticle')}
            onPress={() =>
              router.push({
                pathname: '/im/communities/articles/[articleId]/edit',
                params: { articleId },
              })
            }
          />
          <CommunityArticleHistory articleId={articleId} />
        </>
      ) : null}
      {threadId ? (
        <AppButton
          variant="ghost"
          text={t('community.discussArticle')}
          onPress={() =>
            router.push({ pathname: '/im/communities/threads/[threadId]', params: { threadId } })
          }
        />
      ) : null}
    </>
  );
}
