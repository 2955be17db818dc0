/*
 * Draws one announcement as a card with its title, status, a shortened text and the label for its
 * expiry. Pressing the upper part opens the full text, while the actions sit outside that
 * pressable area, so using one doesn't open the announcement too.
 */
import { View } from 'react-native';
import type { ImGroupAnnouncement } from '@/im/model/groups/announcements';
import { isActiveGroupAnnouncement } from '@/im/model/groups/announcements';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { Pressable } from '@/ui/toolkit/Pressable';
import { type CardAction, CardActions } from './CardActions';
import { useExpiryLabel } from './useExpiryLabel';

interface AnnouncementCardProps {
  item: ImGroupAnnouncement;
  /**
   * The time against which expiry is judged. It comes from the caller, so cards given the same
   * value agree with each other.
   */
  now: number;
  /** None for those who only read. */
  actions: readonly CardAction[];
  onOpen: () => void;
}

export function AnnouncementCard({ item, now, actions, onOpen }: AnnouncementCardProps) {
  const t = useT();
  const { warningText } = useBrandTokens();
  const { muted } = useTextTokens();
  const expiry = useExpiryLabel(item);
  const title = item.title || t('social.groupAnnouncementUntitled');
  // Expiry isn't a status of its own: it is an item still marked "active" that no longer counts as
  // active at the given time. A draft therefore never shows as expired.
  const isExpired = item.status === 'active' && !isActiveGroupAnnouncement(item, now);
  // Expiry is tested first, since such an item would otherwise fall through to "published".
  // Whatever is neither expired nor a draft gets that last label.
  const status = isExpired
    ? 'social.groupAnnouncementExpired'
    : item.status === 'draft'
      ? 'social.groupAnnouncementDraft'
      : 'social.groupAnnouncementPublished';
  return (
    <View className="rounded-[16px] bg-brand-action-surface p-[14px]">
      <Pressable
        accessibilityLabel={`${title}, ${t('social.groupAnnouncementReadFull')}`}
        className="gap-[8px] active:opacity-70"
        onPress={onOpen}
      >
        <View className="flex-row items-start gap-[12px]">
          <Text className="flex-1 font-semibold">{title}</Text>
          <Text size="xs" style={{ color: isExpired ? warningText : muted }}>
            {t(status)}
          </Text>
        </View>
        <Text size="sm" numberOfLines={4} className="text-fg-secondary">
          {item.content || t('social.groupAnnouncementEmptyBody')}
        </Text>
        <View className="flex-row flex-wrap justify-between gap-x-[12px] gap-y-[4px]">
          <Text size="xs" className="text-fg-muted">
            {expiry}
          </Text>
          <Text size="xs" className="text-brand-accent">
            {t('social.groupAnnouncementReadFull')}
          </Text>
        </View>
      </Pressable>
      <CardActions actions={actions} />
    </View>
  );
}
