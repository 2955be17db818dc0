/*
 * Draws the topic directory of a group as a list or a search panel, with a create button for those
 * who may add topics. One hook holds the state of the page, and its result goes to the header, the
 * notice, the list and the position sheet, so they all act on the same data. Selecting a place in
 * the sheet goes back through that hook as well.
 */
import '@/ui/i18n/messages/communityKit';
import '@/ui/i18n/messages/communityErrors';
import '@/ui/i18n/messages/messagingChat';
import '@/ui/i18n/messages/messagingKit';
import '@/ui/i18n/messages/tabs';
import '@/ui/i18n/messages/topicRegions';
import '@/ui/i18n/messages/topicDirectory';
import '@/ui/i18n/messages/groupTopicLists';
import '@/ui/i18n/messages/topicChat';
import { router } from 'expo-router';
import Plus from 'lucide-react-native/icons/plus';
import { useT } from '@/ui/i18n/t';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { CommunityIdentity } from './CommunityIdentity';
import { CommunityLoading } from './CommunityLoading';
import { DirectoryHeader } from './topics/directory/DirectoryHeader';
import { DirectoryList } from './topics/directory/DirectoryList';
import { DirectoryNotice } from './topics/directory/DirectoryNotice';
import { GroupTopicPositionSheet } from './topics/directory/GroupTopicPositionSheet';
import { GroupTopicSearchPanel } from './topics/directory/GroupTopicSearchPanel';
import { useTopicDirectory } from './topics/directory/useTopicDirectory';
import { GroupTopicPage } from './topics/GroupTopicPage';

interface GroupTopicsScreenProps {
  groupId: string;
}

/** All topics of a group: to find one, and for those who may, to create them and put them in order. */
export function GroupTopicsScreen({ groupId }: GroupTopicsScreenProps) {
  // Keyed by group, so a search or an unfinished order begun in one group isn't carried into the
  // next.
  return (
    <CommunityIdentity>
      <Topics key={groupId} groupId={groupId} />
    </CommunityIdentity>
  );
}

function Topics({ groupId }: GroupTopicsScreenProps) {
  const t = useT();
  const directory = useTopicDirectory(groupId);
  const { page, searching, setSearching, reading, ordering, saving } = directory;
  // Reached only through the button below, which needs a loaded page with canCreate and is
  // disabled while topics are being ordered or saved. That keeps the user from leaving for the
  // form in the middle of either.
  const create = () =>
    router.push({ pathname: '/im/groups/[groupId]/topics/new', params: { groupId } });
  // Searching wins over the list, even when a page is loaded. The page scrolls for the search
  // panel and while nothing is loaded, but not around DirectoryList. The loading state depends
  // only on a missing page and a running read, so it can stand below an open search panel.
  return (
    <GroupTopicPage
      title={t(directory.canManage ? 'groupTopics.manage' : 'groupTopics.title')}
      right={
        page?.canCreate ? (
          <Pressable
            accessibilityLabel={t('groupTopics.create')}
            disabled={ordering || saving}
            className="h-[44px] w-[44px] items-center justify-center active:opacity-65 disabled:opacity-40"
            onPress={create}
          >
            <Icon as={Plus} size={20} />
          </Pressable>
        ) : null
      }
      fixedHeader={<DirectoryHeader groupId={groupId} directory={directory} />}
      overlay={directory.notice ? <DirectoryNotice directory={directory} /> : null}
      scroll={searching || !page}
    >
      {searching ? (
        <GroupTopicSearchPanel groupId={groupId} onClose={() => setSearching(false)} />
      ) : null}
      {!page && reading ? <CommunityLoading /> : null}
      {!searching && page ? <DirectoryList directory={directory} /> : null}
      {directory.guardDialog}
      <GroupTopicPositionSheet
        topic={directory.position}
        count={directory.orderTotal}
        onClose={directory.closePosition}
        onMove={directory.moveToPosition}
      />
    </GroupTopicPage>
  );
}
