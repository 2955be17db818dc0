/*
 * Draws the rows for the group's code, sharing, governance and leaving. They change nothing by
 * themselves: a tap opens a sheet through details, goes to another route or starts the question
 * whether to leave.
 */
import '@/ui/i18n/messages/groupJoining';
import '@/ui/i18n/messages/groupInvite';
import { router } from 'expo-router';
import type { ImGroupRecord } from '@/im/requests/groups/groups';
import { useImCapabilities } from '@/im/session/useImCapabilities';
import { useT } from '@/ui/i18n/t';
import { ImSettingsRow } from '../../messaging-kit/ImSettingsRow';
import { ImSettingsSection } from '../../messaging-kit/ImSettingsSection';
import { NativeImGroupShareRow } from './invite/NativeImGroupShareRow';
import type { GroupDetails } from './useGroupDetails';

interface GroupSectionProps {
  details: GroupDetails;
  group: ImGroupRecord;
}

/** How others find the group, who owns it, and the way out. */
export function GroupActionsSection({ details, group }: GroupSectionProps) {
  const t = useT();
  // The governance row shows for version 1 exactly; any other value hides it.
  const { governanceVersion } = useImCapabilities();
  // Holds back leaving alone, since the code and governance rows only lead elsewhere.
  const { busy } = details.settings;
  const params = { groupId: group.id };
  // An owner gets no way out here, and an official group offers none to anybody. A missing
  // official mark counts as not official.
  const canLeave = group.official !== true && group.role !== 'owner';
  return (
    <>
      <ImSettingsSection>
        <ImSettingsRow
          label={t('social.groupQrCode')}
          onPress={() => details.openSheet({ kind: 'code' })}
        />
        <NativeImGroupShareRow group={group} />
      </ImSettingsSection>
      {governanceVersion === 1 ? (
        <ImSettingsSection>
          <ImSettingsRow
            label={t('social.groupGovernance')}
            last
            onPress={() => router.push({ pathname: '/im/groups/[groupId]/governance', params })}
          />
        </ImSettingsSection>
      ) : null}
      {canLeave ? (
        <ImSettingsSection>
          <ImSettingsRow
            label={t('social.groupLeaveTitle')}
            danger
            last
            disabled={busy}
            onPress={details.askToLeave}
          />
        </ImSettingsSection>
      ) : null}
    </>
  );
}
