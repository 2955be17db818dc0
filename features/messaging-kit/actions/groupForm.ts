/*
 * Holds the answers for a new group and turns them into the request that creates it. The form
 * keeps them raw while they are edited; trimming and the dependencies between switches are applied
 * when it is read. The hint shown to the user is chosen from the raw answers.
 */
import type { NewImGroup } from '@/im/requests/groups/groups';
import type { MessageKey } from '@/ui/i18n/messageKeys';

export interface GroupForm {
  readonly name: string;
  readonly official: boolean;
  readonly officialOnly: boolean;
  readonly isPublic: boolean;
  /** New members of a public group wait for a yes. */
  readonly approval: boolean;
}

export const FIRST_GROUP_FORM: GroupForm = {
  name: '',
  official: false,
  officialOnly: false,
  isPublic: false,
  approval: true,
};

const MIN_NAME = 2;

/**
 * Counts after trimming: ' a ' has a length of 1 and fails, 'ab' passes.
 */
export function isLongEnough(name: string): boolean {
  return name.trim().length >= MIN_NAME;
}

/**
 * Official holds only for an admin, and read-only only for an official group, whatever the form
 * says. Approval counts just for public groups: the starting form has it on, yet gives 'invite'.
 */
export function readGroupForm(form: GroupForm, isPlatformAdmin: boolean): NewImGroup {
  const official = isPlatformAdmin && form.official;
  return {
    name: form.name.trim(),
    official,
    readOnly: official && form.officialOnly,
    visibility: form.isPublic ? 'public' : 'private',
    joinPolicy: form.isPublic ? (form.approval ? 'approval' : 'open') : 'invite',
  };
}

/** How people get into such a group. */
export function groupHintKey({ official, isPublic, approval }: GroupForm): MessageKey {
  // Tested first, as official wins over the other two answers.
  if (official) return 'social.createGroupOfficialHint';
  if (!isPublic) return 'social.createGroupInviteHint';
  return approval ? 'social.createGroupApprovalHint' : 'social.createGroupOpenHint';
}
