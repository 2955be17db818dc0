/*
 * Shows the full text of one announcement, found by its id in the lists that the view has already
 * loaded. It makes no request of its own for the item, so an id that is in neither list ends in
 * the "unavailable" state.
 */
import { ScrollView } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { getFloatingTabBarContentInset } from '@/frame/tabs/floatingTabBarInset';
import type { ImGroupAnnouncement } from '@/im/model/groups/announcements';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { ImInlineNotice } from '../../messaging-kit/ImInlineNotice';
import { ImScreenState } from '../../messaging-kit/ImScreenState';
import { useExpiryLabel } from './useExpiryLabel';
import type { GroupAnnouncementsView } from './useNativeImGroupAnnouncements';

interface AnnouncementReaderProps {
  announcementId: string;
  view: GroupAnnouncementsView;
}

/** One announcement as a whole. */
export function AnnouncementReader({ announcementId, view }: AnnouncementReaderProps) {
  const t = useT();
  const { holder, error, loading, published, drafts } = view;
  // An error takes the place of the text, even if the item is loaded, and its retry reloads the
  // whole view.
  if (error) return <ImInlineNotice message={error} onRetry={() => void holder.reload()} />;
  // Must come before the search, or an announcement could be called unavailable while the lists
  // are still loading.
  if (loading) return <ImScreenState loading message={t('social.groupDetailsLoading')} />;
  // Drafts are searched too, as their cards open this page as well. The id from the route is text,
  // so an id of 12 is compared as "12".
  const item = [...published, ...drafts].find(({ id }) => String(id) === announcementId);
  return item ? (
    <Announcement item={item} />
  ) : (
    <ImScreenState message={t('social.groupAnnouncementUnavailable')} />
  );
}

function Announcement({ item }: { item: ImGroupAnnouncement }) {
  const t = useT();
  const { bottom } = useSafeAreaInsets();
  const expiry = useExpiryLabel(item);
  return (
    <ScrollView
      contentContainerClassName="gap-[12px] px-[16px] pt-[8px]"
      contentContainerStyle={{ paddingBottom: getFloatingTabBarContentInset(bottom) }}
    >
      <Text size="lg" accessibilityRole="header" className="font-semibold">
        {item.title || t('social.groupAnnouncementUntitled')}
      </Text>
      <Text size="xs" className="text-fg-muted">
        {expiry}
      </Text>
      <Text selectable>{item.content || t('social.groupAnnouncementEmptyBody')}</Text>
    </ScrollView>
  );
}
