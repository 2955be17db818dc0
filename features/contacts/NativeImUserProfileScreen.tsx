/*
 * Shows another person's profile under the group profile header, combining the `userId` prop with
 * the group, topic and live flag read from the route. A topic counts only along with a group:
 * without `groupId` the profile gets no context at all.
 */
import { useRouteFlag, useRouteText } from '@/ui/navigation/useRouteText';
import { Box } from '@/ui/toolkit/Box';
import { NativeImGroupProfileHeader } from '../groups/NativeImGroupProfileHeader';
import { MessagingGate } from '../messaging-kit/MessagingGate';
import { UserProfile } from './profile/UserProfile';

interface NativeImUserProfileScreenProps {
  userId: string;
}

/** Another person's profile. Opened from a group or a topic, it also shows what these tell of them. */
export function NativeImUserProfileScreen({ userId }: NativeImUserProfileScreenProps) {
  const groupId = useRouteText('groupId');
  const topicId = useRouteText('topicId');
  const fromLive = useRouteFlag('fromLive');
  // The key joins everything that decides the content. For group `g1`, no topic, user `u1` and a
  // false flag it is `g1::u1:false`, and a change in one part remounts the profile.
  return (
    <Box className="flex-1 bg-brand-page-bg">
      <NativeImGroupProfileHeader userId={userId} />
      <MessagingGate>
        <UserProfile
          key={[groupId, topicId, userId, fromLive].join(':')}
          userId={userId}
          context={groupId ? { groupId, topicId } : undefined}
          fromLive={fromLive}
        />
      </MessagingGate>
    </Box>
  );
}
