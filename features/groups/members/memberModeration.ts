import type { GroupMemberRecord } from '@/im/model/groups/memberPermissions';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import type { GroupMemberActionRequest } from './groupMemberAction';

/** What a profile page shows of somebody in a group or topic, and lets be done about them. */
export interface MemberModeration {
  readonly member?: GroupMemberRecord;
  readonly canMute: boolean;
  readonly canKick: boolean;
  readonly busy: boolean;
  readonly error?: MessageKey;
  readonly reload: () => void;
  /** True once it is done. */
  readonly update: (request: GroupMemberActionRequest, minutes?: number) => Promise<boolean>;
}
