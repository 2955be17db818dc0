/*
 * Lets the reader unfold an article's earlier revisions and read the text of one at a time. The
 * outer component holds nothing but whether the list is shown; the list and the opened revision
 * live in the inner one and last as long as it is mounted.
 */
import { useState } from 'react';
import type { CommunityRevision } from '@/im/model/topics/communityRecords';
import { listCommunityArticleRevisions } from '@/im/requests/topics/communityArticles';
import { useCommunityList } from '@/im/session/topics/useCommunityList';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { CommunityCard } from '../../groups/CommunityCard';
import { CommunityError } from '../../groups/CommunityError';
import { CommunityListFooter } from '../../groups/CommunityListFooter';
import { CommunityRow } from '../../groups/CommunityRow';
import { articleStatusKey } from './articleStatusKey';

/**
 * Given to the list hook as its limit, so a much revised article doesn't pile up entries, whose
 * bodies come along with them, without bound.
 */
const MAX_REVISIONS = 60;

/** What an article was before: read anew each time somebody asks for it. */
export function CommunityArticleHistory({ articleId }: { articleId: string }) {
  const t = useT();
  const [isShown, setShown] = useState(false);
  // Hiding unmounts the list and doesn't just conceal it. That is what makes the next opening read
  // again, and it also forgets which revision was open.
  return (
    <>
      <AppButton
        variant="ghost"
        text={t(isShown ? 'community.hideRevisions' : 'community.revisions')}
        onPress={() => setShown(!isShown)}
      />
      {isShown ? <Revisions articleId={articleId} /> : null}
    </>
  );
}

function Revisions({ articleId }: { articleId: string }) {
  const t = useT();
  // A single value, not a set, so opening one revision closes the other. With 3 open, a press on 5
  // leaves 5 open, and a press on 5 again sets null and closes it.
  const [opened, open] = useState<CommunityRevision | null>(null);
  // The revision number identifies an entry within this article; it is turned into text for the
  // list hook. The article's id in the key keeps equal numbers of different articles apart.
  const list = useCommunityList(
    `${articleId}:revisions`,
    (signal, cursor) => listCommunityArticleRevisions(articleId, signal, cursor),
    ({ revision }) => String(revision),
    MAX_REVISIONS,
  );
  return (
    <>
      <CommunityError error={list.error} retry={list.refresh} />
      {list.items.map(({ revision, title, status, body }) => (
        <CommunityCard key={revision}>
          <CommunityRow
            title={t('community.revisionLabel', { revision })}
            description={`${title} · ${t(articleStatusKey(status))}`}
            onPress={() => open(revision === opened ? null : revision)}
          />
          {revision === opened ? <Text selectable>{body}</Text> : null}
        </CommunityCard>
      ))}
      <CommunityListFooter {...list} />
    </>
  );
}
