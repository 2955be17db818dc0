import type { GroupMemberRecord } from '@/im/model/groups/memberPermissions';

/** Something to be done about a member, once it is confirmed. */
export interface GroupMemberActionRequest {
  /** "mute" of somebody muted and "role" of an administrator take it back. */
  readonly action: 'mute' | 'kick' | 'role';
  /** As it was shown when the action was chosen. */
  readonly member: GroupMemberRecord;
  readonly name: string;
}
