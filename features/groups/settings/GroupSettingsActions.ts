/*
 * Builds the functions with which a group's page changes its group. Changes of the group itself
 * first ask `readRights`, which works on the state the page holds; a refusal there gives false
 * before any request for the change. What passes goes through `page.write`, which runs one task at
 * a time. The task sends the request, puts the answer into the page's state with `take` and then
 * marks what is out of date, so that the `load(false)` with which `write` ends knows what to read
 * again.
 */
import { getImCapabilitiesSnapshot } from '@/im/requests/capabilities';
import {
  type ImGroupPreferences,
  updateImGroupPreferences,
} from '@/im/requests/groups/groupPreferences';
import {
  type ImGroupSettingsChanges,
  updateImGroupSettings,
} from '@/im/requests/groups/groupSettings';
import { uploadImGroupIcon } from '@/im/requests/groups/icons';
import { groupChatDetailsCache } from '@/im/session/caches/chatAccessCaches';
import { changeGroupRecord } from '@/im/session/groups/changeGroupRecord';
import { invalidateGroupMembership } from '@/im/session/groups/groupChanges';
import { invalidateNativeImGroupContext } from '@/im/session/groups/groupContext';
import type { PreparedAvatar } from '../../messaging-kit/prepareImProfileAvatar';
import type { GroupSettings } from './GroupSettings';
import { createGroupLeave } from './groupLeave';
import { type GroupRights, maySavePolicy, readGroupRights } from './groupRights';
import { createMemberUpdate } from './memberUpdate';

type PreferenceChanges = Partial<Omit<ImGroupPreferences, 'groupId'>>;

/** What the page changes. Each gives whether it was done; refusals of this phone's own send nothing. */
export function createGroupSettingsActions(page: GroupSettings) {
  const { groupId, membershipScope, readState } = page.ports;
  // An arrow function held in a field, so it keeps its `this` when taken off the page and handed
  // to the requests.
  const { requireCurrent } = page;
  const scope = { requireCurrent };

  /** Somebody may have changed the group a moment ago: then the page looks first. */
  async function readRights(): Promise<GroupRights> {
    // `load` doesn't throw for a failed read, so the state is read again below and `verified` may
    // still be false.
    if (!page.getState().verified) await page.load(false);
    const { group, settings, verified } = page.getState();
    const { governanceVersion } = getImCapabilitiesSnapshot();
    // Unverified settings are passed as undefined, which makes `canManage` and with it every right
    // false: after a failed look the change is refused, even for the owner.
    return readGroupRights(group, verified ? settings : undefined, governanceVersion);
  }

  /** What the page holds is as good as new, but for what has just been changed. */
  function keepDetails(): void {
    const { members, announcements, settings, preferences } = page.getState();
    // Before the first read there is no full set to keep, and the cache stays as it was.
    if (!settings || !preferences) return;
    const details = { members, announcements, settings, preferences };
    groupChatDetailsCache.write(membershipScope, details);
  }

  async function changeRecord(change: Parameters<typeof changeGroupRecord>[1]): Promise<void> {
    const listed = readState().groups.find(({ id }) => id === groupId);
    const group = await changeGroupRecord({ groupId, membershipScope, listed }, change, scope);
    // Later spreads win: the page's record, then the change, then the answer. With the name
    // 'Hikers' and a change to 'Climbers', no answer gives 'Climbers' with the known id, while an
    // answer with a name of its own replaces both.
    page.take({ group: { ...page.getState().group, ...change, ...(group ?? { id: groupId }) } });
    invalidateNativeImGroupContext(membershipScope);
  }

  async function saveText(operation: string, field: 'name' | 'announcement', text: string) {
    const trimmed = text.trim();
    // Blank text is refused before the rights are read, so '   ' costs no request, and ' Hikers '
    // is sent as 'Hikers'.
    if (!trimmed || !(await readRights()).canEditGroupProfile) return false;
    return page.write(operation, () => changeRecord({ [field]: trimmed }));
  }

  return {
    updateMember: createMemberUpdate(page, readRights),
    leave: createGroupLeave(page),

    savePolicy: async (changes: ImGroupSettingsChanges) => {
      if (!maySavePolicy(await readRights(), changes)) return false;
      return page.write('native_im_group_policy', async () => {
        const settings = await updateImGroupSettings(groupId, changes, scope);
        page.take({ settings });
        // The details are written after this, from the state that `take` has just filled, so the
        // entry holds the new settings.
        invalidateGroupMembership(membershipScope);
        keepDetails();
      });
    },

    // Asks for no rights, since these are the user's own; it still gives false while another
    // change is being written.
    savePreferences: (changes: PreferenceChanges) =>
      page.write('native_im_group_preferences', async () => {
        const preferences = await updateImGroupPreferences(groupId, changes, scope);
        page.take({ preferences });
        keepDetails();
        invalidateNativeImGroupContext(membershipScope);
      }),

    saveName: (name: string) => saveText('native_im_group_name', 'name', name),

    publishAnnouncement: (text: string) =>
      saveText('native_im_group_announcement', 'announcement', text),

    saveAvatar: async ({ uri, mimeType }: PreparedAvatar) => {
      if (!(await readRights()).canEditGroupProfile) return false;
      return page.write('native_im_group_avatar', async () => {
        const { portraitUri } = await uploadImGroupIcon(groupId, uri, mimeType);
        // The upload isn't given `scope`, so the check is made here: a page that no longer stands
        // must not go on to change the record.
        requireCurrent();
        // The record is changed only with a usable address; an empty or missing one makes the
        // whole change fail.
        if (typeof portraitUri !== 'string' || !portraitUri) {
          throw new Error('NATIVE_IM_GROUP_INVALID_RESPONSE');
        }
        await changeRecord({ portraitUri });
      });
    },
  };
}
