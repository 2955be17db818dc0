/*
 * Picks the message keys with which an action on a member is put to the user, going by the action
 * and by the member's state when it was chosen.
 */
import type { MessageKey } from '@/ui/i18n/messageKeys';
import type { GroupMemberActionRequest } from './groupMemberAction';

interface MemberActionTexts {
  readonly title: MessageKey;
  readonly description: MessageKey;
  /** None where choosing for how long confirms it. */
  readonly confirm?: MessageKey;
}

export function memberActionTexts(
  { action, member }: GroupMemberActionRequest,
  scope: 'group' | 'channel',
): MemberActionTexts {
  // Only the description of a removal depends on the scope; the other texts are the same for group
  // and channel.
  if (action === 'kick') {
    return {
      title: 'social.groupKickTitle',
      description:
        scope === 'channel' ? 'channelModeration.kickConfirm' : 'social.groupKickConfirm',
      confirm: 'social.groupConfirmKick',
    };
  }
  // An admin gets the texts for taking the role back, anybody else those for giving it.
  if (action === 'role') return member.role === 'admin' ? REMOVE_ADMIN : ADD_ADMIN;
  return member.muted === true ? UNMUTE : MUTE;
}

/**
 * These constants may stand below the function, since it reads them only when it is called, after
 * the module has been evaluated.
 */
const MUTE: MemberActionTexts = {
  title: 'social.groupMuteDurationTitle',
  description: 'social.groupMuteDurationDescription',
};
const UNMUTE: MemberActionTexts = {
  title: 'social.groupUnmuteTitle',
  description: 'social.groupUnmuteConfirm',
  confirm: 'social.groupConfirmUnmute',
};
const ADD_ADMIN: MemberActionTexts = {
  title: 'social.groupAddAdminTitle',
  description: 'social.groupAddAdminConfirm',
  confirm: 'social.groupConfirmAddAdmin',
};
const REMOVE_ADMIN: MemberActionTexts = {
  title: 'social.groupRemoveAdminTitle',
  description: 'social.groupRemoveAdminConfirm',
  confirm: 'social.groupConfirmRemoveAdmin',
};
