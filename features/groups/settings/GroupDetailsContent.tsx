/*
 * Lays out the settings page of one group around a single details object, which the sections and
 * sheets share. With a group it shows the sections, without one a state for the whole screen that
 * tells of loading or failure and offers to try again.
 */
import '@/ui/i18n/messages/groupSettings';
import { ScrollView } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useT } from '@/ui/i18n/t';
import { getScreenBottomActionPaddingBottom } from '@/ui/sheet/bottomInsets';
import { Box } from '@/ui/toolkit/Box';
import { ImDetailHeader } from '../../messaging-kit/ImDetailHeader';
import { ImInlineNotice } from '../../messaging-kit/ImInlineNotice';
import { ImScreenState } from '../../messaging-kit/ImScreenState';
import { GroupActionsSection } from './GroupActionsSection';
import { GroupDetailsSheets } from './GroupDetailsSheets';
import { GroupHeadSection } from './GroupHeadSection';
import { GroupMembersSection } from './GroupMembersSection';
import { GroupOwnSection } from './GroupOwnSection';
import { GroupManagementSection } from './rules/GroupManagementSection';
import { useGroupDetails } from './useGroupDetails';

export function GroupDetailsContent({ groupId }: { groupId: string }) {
  const t = useT();
  // The inset goes into the padding of the scrolled content, so the last row can be scrolled clear
  // of the bottom edge.
  const { bottom } = useSafeAreaInsets();
  // Called once and handed down, so that a sheet opened by a section is the one GroupDetailsSheets
  // draws.
  const details = useGroupDetails(groupId);
  // An error doesn't empty a page that has its group: it becomes a notice above the sections, and
  // fills the screen only when there is no group.
  const { group, error, loading, reload } = details.settings;
  // The confirmation dialog stands outside the choice between the two states, so an open question
  // stays even if the group goes.
  return (
    <Box className="flex-1 bg-brand-page-bg">
      <ImDetailHeader compact title={t('social.chatSettingsTitle')} />
      {group ? (
        <>
          {error ? <ImInlineNotice message={error} onRetry={() => void reload()} /> : null}
          <ScrollView
            showsVerticalScrollIndicator={false}
            contentContainerClassName="gap-[12px] px-[16px] pt-[4px]"
            contentContainerStyle={{ paddingBottom: getScreenBottomActionPaddingBottom(bottom) }}
          >
            <GroupHeadSection details={details} group={group} />
            <GroupMembersSection details={details} group={group} />
            <GroupOwnSection details={details} />
            <GroupManagementSection details={details} />
            <GroupActionsSection details={details} group={group} />
          </ScrollView>
          <GroupDetailsSheets details={details} group={group} />
        </>
      ) : (
        <ImScreenState
          loading={loading}
          message={error ?? t(loading ? 'common.loading' : 'social.groupSettingsLoadFailed')}
          onRetry={() => void reload()}
        />
      )}
      {details.confirmationDialog}
    </Box>
  );
}
