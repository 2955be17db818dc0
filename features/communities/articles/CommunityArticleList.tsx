/*
 * Lists a channel's articles in the scope the user picks and offers to write a new one where that
 * is allowed. The chosen scope drives everything: it is part of the list's key and of the request,
 * so changing it switches to another list and doesn't filter the one at hand. Rows and the write
 * button lead to pages of their own.
 */
import '@/ui/i18n/messages/communityArticles';
import { router } from 'expo-router';
import { useState } from 'react';
import type { CommunityChannel } from '@/im/model/topics/communityRecords';
import {
  type CommunityArticleScope,
  listCommunityArticles,
} from '@/im/requests/topics/communityArticles';
import { useCommunityList } from '@/im/session/topics/useCommunityList';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { CommunityChoice } from '../../groups/CommunityChoice';
import { CommunityError } from '../../groups/CommunityError';
import { CommunityListFooter } from '../../groups/CommunityListFooter';
import { CommunityNotice } from '../../groups/CommunityNotice';
import { CommunityRow } from '../../groups/CommunityRow';
import { articleStatusKey } from './articleStatusKey';
import { openArticle } from './openArticle';

/** The articles of a channel. Only those who look after it see everybody's drafts. */
export function CommunityArticleList({ channel }: { channel: CommunityChannel }) {
  const { channelId, canPost, status, permissions } = channel;
  const t = useT();
  // Starts with what is out, a scope that is among the choices with or without the right to
  // manage.
  const [scope, setScope] = useState<CommunityArticleScope>('published');
  // Missing permissions count as none, so the third choice appears only when manageContent is
  // explicitly granted. This decides what is offered here; the request simply passes on the scope
  // it is given.
  const scopes: readonly CommunityArticleScope[] = permissions?.manageContent
    ? ['published', 'mine', 'all']
    : ['published', 'mine'];
  // With the scope in the key, 'c1:articles:published' and 'c1:articles:mine' are separate lists.
  // Without it, entries of one scope could be taken for those of the other after a switch.
  const list = useCommunityList(
    `${channelId}:articles:${scope}`,
    (signal, cursor) => listCommunityArticles(channelId, signal, cursor, scope),
    ({ articleId }) => articleId,
  );
  // Writing needs both the right to post and an active channel, so the button goes once the
  // channel has any other status. The notice about missing articles speaks of the chosen scope and
  // waits until that list has loaded.
  return (
    <>
      <CommunityChoice
        label={t('community.articles')}
        value={scope}
        choices={scopes.map((value) => ({ value, label: t(`community.articleScope.${value}`) }))}
        onChange={setScope}
      />
      {canPost && status === 'active' ? (
        <AppButton
          text={t('community.writeArticle')}
          onPress={() =>
            router.push({ pathname: '/im/communities/articles/new', params: { channelId } })
          }
        />
      ) : null}
      <CommunityError error={list.error} retry={list.refresh} />
      {list.loaded && list.items.length === 0 ? (
        <CommunityNotice message={t('community.noArticles')} />
      ) : null}
      {list.items.map((article) => (
        <CommunityRow
          key={article.articleId}
          title={article.title}
          description={t(articleStatusKey(article.status))}
          onPress={() => openArticle(article.articleId)}
        />
      ))}
      <CommunityListFooter {...list} />
    </>
  );
}
