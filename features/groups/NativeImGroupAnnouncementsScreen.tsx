/*
 * Shows a group's announcements, either as a list or one at a time, below a header that stays in
 * place while MessagingGate decides about the content.
 */
import '@/ui/i18n/messages/groupAnnouncements';
import '@/ui/i18n/messages/groupBanners';
import '@/ui/i18n/messages/groupJoining';
import '@/ui/i18n/messages/messagingEntry';
import { useT } from '@/ui/i18n/t';
import { Box } from '@/ui/toolkit/Box';
import { ImDetailHeader } from '../messaging-kit/ImDetailHeader';
import { MessagingGate } from '../messaging-kit/MessagingGate';
import { AnnouncementList } from './announcements/AnnouncementList';
import { AnnouncementReader } from './announcements/AnnouncementReader';
import { useNativeImGroupAnnouncements } from './announcements/useNativeImGroupAnnouncements';

interface NativeImGroupAnnouncementsScreenProps {
  groupId: string;
  /** Opens this one; without it, the list. */
  announcementId?: string;
}

export function NativeImGroupAnnouncementsScreen(props: NativeImGroupAnnouncementsScreenProps) {
  const t = useT();
  return (
    <Box className="flex-1 bg-brand-page-bg">
      <ImDetailHeader compact title={t('social.groupAnnouncements')} />
      <MessagingGate>
        <Announcements {...props} />
      </MessagingGate>
    </Box>
  );
}

function Announcements({ groupId, announcementId }: NativeImGroupAnnouncementsScreenProps) {
  // Called once for both views and inside the gate, so the list and the reader take the same kind
  // of view and neither loads anything itself.
  const view = useNativeImGroupAnnouncements(groupId);
  // An empty id counts as none and leads to the list.
  return announcementId ? (
    <AnnouncementReader announcementId={announcementId} view={view} />
  ) : (
    <AnnouncementList groupId={groupId} view={view} />
  );
}
