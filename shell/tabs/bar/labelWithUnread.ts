import type { Translate } from '@/ui/i18n/t';

/** What a screen reader says for a tab that shows an unread badge. */
export function labelWithUnread(
  t: Translate,
  title: string,
  count: number,
  isOpenEnded: boolean,
): string {
  if (isOpenEnded) return `${title}, ${t('groupTopics.unreadUnknown')}`;
  return count > 0 ? `${title}, ${t('social.contactsUnread', { count })}` : title;
}
