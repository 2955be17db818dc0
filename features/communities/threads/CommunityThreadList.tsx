/*
 * Shows a channel's threads under one filter at a time. The filter is the only state held here;
 * changing it changes both the key and the request of useCommunityList, which supplies the items,
 * the error and the paging. The list result is spread whole into the footer, so its field names
 * have to fit the footer's props. Rows and the create button only navigate.
 */
import '@/ui/i18n/messages/communityThreads';
import { router } from 'expo-router';
import { useState } from 'react';
import type { CommunityChannel, CommunityThread } from '@/im/model/topics/communityRecords';
import { listCommunityThreads } from '@/im/requests/topics/communityThreads';
import { useCommunityList } from '@/im/session/topics/useCommunityList';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { CommunityChoice } from '../../groups/CommunityChoice';
import { CommunityError } from '../../groups/CommunityError';
import { CommunityListFooter } from '../../groups/CommunityListFooter';
import { CommunityNotice } from '../../groups/CommunityNotice';
import { CommunityRow } from '../../groups/CommunityRow';

/**
 * Each value is used three times: as a choice, as the filter of the request and as the end of a
 * message key, such as 'community.filter.active'. A new one needs a message as well.
 */
const FILTERS = ['active', 'resolved', 'archived'] as const;

/** The threads of a forum. */
export function CommunityThreadList({ channel }: { channel: CommunityChannel }) {
  // Creating needs both canPost and an active channel; otherwise the button is left out, while the
  // threads can still be read.
  const { channelId, canPost, status } = channel;
  const t = useT();
  const [filter, setFilter] = useState<(typeof FILTERS)[number]>('active');
  // The filter belongs in the key: 'c1:threads:active' and 'c1:threads:archived' are different
  // lists of the same channel.
  const list = useCommunityList(
    `${channelId}:threads:${filter}`,
    (signal, cursor) => listCommunityThreads(channelId, signal, cursor, filter),
    ({ threadId }) => threadId,
  );
  return (
    <>
      <CommunityChoice
        label={t('community.topics')}
        value={filter}
        choices={FILTERS.map((value) => ({ value, label: t(`community.filter.${value}`) }))}
        onChange={setFilter}
      />
      {canPost && status === 'active' ? (
        <AppButton
          text={t('community.createTopic')}
          onPress={() =>
            router.push({ pathname: '/im/communities/threads/new', params: { channelId } })
          }
        />
      ) : null}
      <CommunityError error={list.error} retry={list.refresh} />
      {list.loaded && list.items.length === 0 ? (
        <CommunityNotice message={t('community.noTopics')} />
      ) : null}
      {list.items.map((thread) => (
        <ThreadRow key={thread.threadId} thread={thread} />
      ))}
      <CommunityListFooter {...list} />
    </>
  );
}

function ThreadRow({ thread }: { thread: CommunityThread }) {
  const t = useT();
  const { threadId, title, tags, resolved, locked } = thread;
  // Flags that are off leave false in the array, which the filter below removes. A locked,
  // unresolved thread tagged 'gear' reads 'gear · ' and the word for locked; with no tags or
  // flags, the description is empty.
  const details = [...tags, resolved && t('community.resolved'), locked && t('community.locked')];
  return (
    <CommunityRow
      title={title}
      description={details.filter(Boolean).join(' · ')}
      onPress={() =>
        router.push({ pathname: '/im/communities/threads/[threadId]', params: { threadId } })
      }
    />
  );
}
