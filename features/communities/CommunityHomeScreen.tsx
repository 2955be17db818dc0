/*
 * Lists communities and lets the user turn a group into a new one. The list, the capabilities and
 * the creation task run independently, and each has its own error box, so one failing leaves the
 * others usable. The button that opens the chooser appears once the capabilities have arrived. A
 * chosen group goes through the creation task, and success leads to the new community by the same
 * function that the rows use.
 */
import '@/ui/i18n/messages/communityHome';
import '@/ui/i18n/messages/recommendedCommunities';
import { router } from 'expo-router';
import { useState } from 'react';
import {
  createCommunity,
  getCommunityCapabilities,
  listCommunities,
} from '@/im/requests/topics/communities';
import { useCommunityList } from '@/im/session/topics/useCommunityList';
import { useCommunityResource } from '@/im/session/topics/useCommunityResource';
import { useCommunityTask } from '@/im/session/topics/useCommunityTask';
import { useNativeImSelector } from '@/im/session/useNativeIm';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { CommunityError } from '../groups/CommunityError';
import { CommunityIdentity } from '../groups/CommunityIdentity';
import { CommunityListFooter } from '../groups/CommunityListFooter';
import { CommunityNotice } from '../groups/CommunityNotice';
import { CommunityRow } from '../groups/CommunityRow';
import { CommunityShell } from '../groups/CommunityShell';
import { eligibleGroups } from './home/eligibleGroups';
import { GroupChooser } from './home/GroupChooser';

export function CommunityHomeScreen() {
  return (
    <CommunityIdentity>
      <CommunityHome />
    </CommunityIdentity>
  );
}

function CommunityHome() {
  const t = useT();
  // One task serves whichever group is chosen: its busy flag goes to the chooser and its error is
  // shown without a retry, since choosing a group again is the next try.
  const enabling = useCommunityTask('enable');
  const list = useCommunityList('list', listCommunities, ({ communityId }) => communityId);
  const capabilities = useCommunityResource('capabilities', getCommunityCapabilities);
  // The groups come from the messaging store, not from a request of this page. eligibleGroups gets
  // them together with the communities loaded so far, so what the chooser offers is worked out
  // anew as either changes.
  const groups = useNativeImSelector((state) => state.groups);
  const [isChoosing, setChoosing] = useState(false);

  // A run that brings no community back, as after a failure, opens nothing: the user stays here
  // with the chooser still open and the task's error below it.
  const enable = async (groupId: string) => {
    const community = await enabling.run((signal) => createCommunity(groupId, signal));
    if (community) openCommunity(community.communityId);
  };
  // The notice about having no communities waits for loaded, so neither a list still being read
  // nor one that failed at first is passed off as empty.
  return (
    <CommunityShell title={t('community.title')}>
      <AppButton
        variant="ghost"
        text={t('community.pendingSubmissions')}
        onPress={() => router.push('/im/communities/recovery')}
      />
      <CommunityError error={capabilities.error} retry={capabilities.refresh} />
      {capabilities.value ? (
        <AppButton
          variant="outline"
          text={t('community.enable')}
          onPress={() => setChoosing(!isChoosing)}
        />
      ) : null}
      {isChoosing ? (
        <GroupChooser
          groups={eligibleGroups(groups, list.items)}
          busy={enabling.busy}
          onChoose={(groupId) => void enable(groupId)}
        />
      ) : null}
      <CommunityError error={enabling.error} />
      <CommunityError error={list.error} retry={list.refresh} />
      {list.loaded && list.items.length === 0 ? (
        <CommunityNotice message={t('community.noCommunities')} />
      ) : null}
      {list.items.map(({ communityId, title, description }) => (
        <CommunityRow
          key={communityId}
          title={title}
          description={description}
          onPress={() => openCommunity(communityId)}
        />
      ))}
      <CommunityListFooter {...list} />
    </CommunityShell>
  );
}

/**
 * Pushes, so going back returns to this page with its state. The pathname is the route's pattern;
 * the id travels in params and must carry the name in the brackets.
 */
function openCommunity(communityId: string): void {
  router.push({ pathname: '/im/communities/[communityId]', params: { communityId } });
}
