/*
 * Draws the picture, name, number, notice and announcements of a group. Name and notice are edited
 * in a sheet opened through details, a new picture goes directly to saveAvatar, and announcements
 * have a route of their own. Those who may not edit see the same facts without the means to change
 * them.
 */
import '@/ui/i18n/messages/groupTextSheet';
import '@/ui/i18n/messages/groupBanners';
import { router } from 'expo-router';
import type { ImGroupRecord } from '@/im/requests/groups/groups';
import { useT } from '@/ui/i18n/t';
import { ImSettingsRow } from '../../messaging-kit/ImSettingsRow';
import { ImSettingsSection } from '../../messaging-kit/ImSettingsSection';
import { recordText } from '../../messaging-kit/recordText';
import { NativeImGroupAvatarRow } from './NativeImGroupAvatarRow';
import type { GroupDetails } from './useGroupDetails';

interface GroupSectionProps {
  details: GroupDetails;
  group: ImGroupRecord;
}

/** What the group is called and says of itself. */
export function GroupHeadSection({ details, group }: GroupSectionProps) {
  const t = useT();
  const { rights, verified, busy, saveAvatar, announcements } = details.settings;
  const canEdit = rights.canEditGroupProfile;
  // Only editors are held back while something is being saved or is unverified. For all others
  // this is false, so they can open the notice to read it meanwhile.
  const isOff = canEdit && (busy || !verified);
  const name = recordText(group, 'name');
  // An empty notice hides its row from readers, but an editor keeps it, as it is the way to write
  // the first one.
  const notice = recordText(group, 'announcement');
  const editName = () => details.openSheet({ kind: 'text', field: 'name' });
  // One sheet serves for reading and writing, and the right to edit at the time of the tap decides
  // which.
  const openNotice = () =>
    details.openSheet({ kind: 'text', field: 'announcement', readOnly: !canEdit });
  // The number of announcements stays blank at zero, while the row still leads to their list.
  return (
    <ImSettingsSection>
      <NativeImGroupAvatarRow
        name={name}
        portraitUri={recordText(group, 'portraitUri') || undefined}
        canManage={canEdit}
        busy={isOff}
        onSave={saveAvatar}
      />
      <ImSettingsRow
        label={t('social.groupName')}
        value={name}
        disabled={isOff}
        onPress={canEdit ? editName : undefined}
      />
      <ImSettingsRow label={t('social.groupNumber')} value={recordText(group, 'groupNo')} />
      {canEdit || notice ? (
        <ImSettingsRow
          label={t('social.groupNotice')}
          value={notice || t('social.groupNothingSet')}
          disabled={isOff}
          onPress={openNotice}
        />
      ) : null}
      <ImSettingsRow
        label={t('social.groupAnnouncements')}
        value={announcements.length > 0 ? String(announcements.length) : ''}
        last
        onPress={() =>
          router.push({
            pathname: '/im/groups/[groupId]/announcements',
            params: { groupId: group.id },
          })
        }
      />
    </ImSettingsSection>
  );
}
