/*
 * Draws the rules of a group as rows: the switches save at once through savePolicy, while rules
 * with more than two choices open a sheet through openSheet. One right covers the content rules
 * and another the invite rules; the rows for titles and administrators need a third. The rules
 * come from details, but the live-room answer is asked for here.
 */
import '@/ui/i18n/messages/groupRules';
import '@/ui/i18n/messages/groupTitles';
import type { ImGroupSettings } from '@/im/requests/groups/groupSettings';
import { formatGroupMuteTime } from '@/im/session/groups/muteSchedule';
import { type Translate, useT } from '@/ui/i18n/t';
import { ImSettingsRow } from '../../../messaging-kit/ImSettingsRow';
import { ImSettingsSection } from '../../../messaging-kit/ImSettingsSection';
import type { GroupDetails } from '../useGroupDetails';
import { GroupRuleSwitch } from './GroupRuleSwitch';
import { describePolicyChoice } from './policyChoices';
import { useGroupLiveEligibility } from './useGroupLiveEligibility';

/** The rules of the group, for those who run it. What they may not change is shown as text. */
export function GroupManagementSection({ details }: { details: GroupDetails }) {
  const t = useT();
  const { openSheet } = details;
  const { group, settings, rights, busy, verified, savePolicy } = details.settings;
  // Stands above the early return, as hooks must run in the same order at each draw; hence group
  // may still be undefined here.
  const canHost = useGroupLiveEligibility(
    details.groupId,
    rights.canManageActivities,
    group?.memberCount,
  );
  // Nothing is drawn before the settings arrive, or for somebody who can't manage the group.
  if (!settings || !rights.canManage) return null;
  const { canManageContent, canManageInvites } = rights;
  /** Where nobody is appointed. */
  const isOfficial = group?.official === true;
  // Locks the controls during a save and until the settings are verified; the values stay
  // readable.
  const isOff = busy || !verified;
  const ofContent = { isOff, canChange: canManageContent };
  const ofInvites = { isOff, canChange: canManageInvites };
  // Props for a row that opens a sheet. Without the right the result is empty, so the row gets no
  // onPress and merely shows its value.
  const open = (isAllowed: boolean, sheet: Parameters<typeof openSheet>[0]) =>
    isAllowed ? { onPress: () => openSheet(sheet), disabled: isOff } : {};
  // An absent slow mode counts as 0 and reads as off. An absent invite expiry has no such default,
  // and its row stays blank.
  const { slowModeSeconds = 0, inviteExpiryHours } = settings;
  return (
    <>
      <ImSettingsSection>
        <GroupRuleSwitch
          {...ofContent}
          label={t('social.groupMuteAll')}
          value={settings.muteAll}
          onChange={(muteAll) => void savePolicy({ muteAll })}
        />
        <GroupRuleSwitch
          {...ofContent}
          label={t('social.groupAdminOnlyMessages')}
          value={settings.adminOnlyMessages}
          onChange={(adminOnlyMessages) => void savePolicy({ adminOnlyMessages })}
        />
        <ImSettingsRow
          {...open(canManageContent, { kind: 'schedule' })}
          label={t('social.groupMuteSchedule')}
          value={describeSchedule(t, settings)}
        />
        <ImSettingsRow
          {...open(canManageContent, { kind: 'slow' })}
          label={t('imGovernance.slowMode')}
          value={describePolicyChoice(t, 'slow', slowModeSeconds)}
          last
        />
      </ImSettingsSection>
      <ImSettingsSection>
        <GroupRuleSwitch
          {...ofInvites}
          label={t('social.groupInviteConfirmation')}
          value={settings.memberInviteConfirmation}
          onChange={(value) => void savePolicy({ memberInviteConfirmation: value })}
        />
        <GroupRuleSwitch
          {...ofInvites}
          label={t('social.groupManagerInvitesOnly')}
          value={settings.managerInvitesOnly === true}
          onChange={(managerInvitesOnly) => void savePolicy({ managerInvitesOnly })}
        />
        <ImSettingsRow
          {...open(canManageInvites, { kind: 'invites' })}
          label={t('imGovernance.inviteExpiry')}
          value={
            inviteExpiryHours === undefined
              ? ''
              : describePolicyChoice(t, 'invites', inviteExpiryHours)
          }
          last
        />
      </ImSettingsSection>
      {canHost === undefined ? null : (
        <ImSettingsSection>
          <ImSettingsRow
            label={t('social.groupLiveRooms')}
            value={t(canHost ? 'social.groupLiveReady' : 'social.groupLiveNotReady')}
            last
          />
        </ImSettingsSection>
      )}
      {rights.canManageAdministrators ? (
        <ImSettingsSection>
          <ImSettingsRow
            {...open(true, { kind: 'titles' })}
            label={t('groupTitles.manage')}
            last={isOfficial}
          />
          {isOfficial ? null : (
            <ImSettingsRow
              {...open(true, { kind: 'members', mode: 'admins' })}
              label={t('social.groupManageAdmins')}
              last
            />
          )}
        </ImSettingsSection>
      ) : null}
    </>
  );
}

/**
 * Gives the row's text: off for a schedule that is absent or disabled, else both times. With 1320
 * and 480 it runs from 22 hours to 8 hours into the day, and so past midnight.
 */
function describeSchedule(t: Translate, { muteSchedule }: ImGroupSettings): string {
  if (!muteSchedule?.enabled) return t('social.groupRuleOff');
  const { startMinute, endMinute } = muteSchedule;
  return `${formatGroupMuteTime(startMinute)}–${formatGroupMuteTime(endMinute)}`;
}
