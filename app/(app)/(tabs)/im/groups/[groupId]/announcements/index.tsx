/*
 * Shows a group's announcements through the same screen as a single one, but without an
 * announcementId.
 */
import { NativeImGroupAnnouncementsScreen } from '@/features/groups/NativeImGroupAnnouncementsScreen';
import { useRouteText } from '@/ui/navigation/useRouteText';

export default function GroupAnnouncementsRoute() {
  return <NativeImGroupAnnouncementsScreen groupId={useRouteText('groupId')} />;
}
