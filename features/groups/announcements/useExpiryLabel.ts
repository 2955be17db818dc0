/*
 * Gives the expiry text of an announcement: a fixed one for null, otherwise one with the date in
 * the device's own format.
 */
import type { ImGroupAnnouncement } from '@/im/model/groups/announcements';
import { useT } from '@/ui/i18n/t';

/** Until when everybody may see it. */
export function useExpiryLabel({ expiresAt }: ImGroupAnnouncement): string {
  const t = useT();
  if (expiresAt === null) return t('social.groupAnnouncementNever');
  return t('social.groupAnnouncementExpiresOn', { date: new Date(expiresAt).toLocaleString() });
}
