/*
 * Shows the moderation header of a group member, fed by the member's group profile. The control
 * for restricting mining is added below it when the profile says that the user may freeze mining.
 */
import { MemberHeader } from './MemberHeader';
import { NativeImMarudoMiningRestriction } from './NativeImMarudoMiningRestriction';
import { useNativeImGroupProfile } from './useNativeImGroupProfile';

interface GroupMemberHeaderProps {
  groupId: string;
  userId: string;
}

export function GroupMemberHeader({ groupId, userId }: GroupMemberHeaderProps) {
  const profile = useNativeImGroupProfile(groupId, userId);
  return (
    <MemberHeader moderation={profile} scope="group">
      {profile.canFreezeMining ? (
        <NativeImMarudoMiningRestriction groupId={groupId} userId={userId} />
      ) : null}
    </MemberHeader>
  );
}
