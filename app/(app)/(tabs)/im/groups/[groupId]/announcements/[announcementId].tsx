/*
 * Shows a group's announcements with one of them named by the route.
 */
import { Redirect } from 'expo-router';
import { NativeImGroupAnnouncementsScreen } from '@/features/groups/NativeImGroupAnnouncementsScreen';
import { LeadTo } from '@/ui/navigation/LeadTo';
import { useRouteText } from '@/ui/navigation/useRouteText';

export default function GroupAnnouncementRoute() {
  const groupId = useRouteText('groupId');
  const announcementId = useRouteText('announcementId');
  // Without a group there is no list to fall back on, so this goes to messaging; a missing
  // announcement falls back to the group's list.
  if (!groupId) return <LeadTo href="/im" />;
  if (!announcementId) {
    return (
      <Redirect href={{ pathname: '/im/groups/[groupId]/announcements', params: { groupId } }} />
    );
  }
  return <NativeImGroupAnnouncementsScreen groupId={groupId} announcementId={announcementId} />;
}
