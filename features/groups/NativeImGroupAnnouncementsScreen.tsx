import { ScreenNotThereYet } from '@/ui/placeholder/ScreenNotThereYet';

interface NativeImGroupAnnouncementsScreenProps {
  groupId: string;
  /** Opens this one; without it, the list. */
  announcementId?: string;
}

export function NativeImGroupAnnouncementsScreen(_props: NativeImGroupAnnouncementsScreenProps) {
  return <ScreenNotThereYet />;
}
