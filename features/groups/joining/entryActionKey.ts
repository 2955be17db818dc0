import type { ImGroupJoinPreview } from '@/im/requests/groups/joinPreview';

const KEYS = {
  joined: 'social.groupJoinOpenChat',
  invited: 'social.groupJoinAcceptInvitation',
  syncing: 'social.groupJoinSyncing',
  pending: 'social.groupJoinWaitingApproval',
  invite_required: 'social.groupJoinRequiresInvitation',
  available: 'social.groupJoinAction',
} as const;

/** What the user can do about getting in, or what they wait for. */
export function entryActionKey({ joinStatus, joinPolicy }: ImGroupJoinPreview) {
  const isApplication = joinStatus === 'available' && joinPolicy === 'approval';
  return isApplication ? 'social.groupJoinApply' : KEYS[joinStatus];
}
