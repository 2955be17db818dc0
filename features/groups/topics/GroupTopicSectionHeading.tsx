/*
 * Draws the heading of one section of topics, with an arrow for its state and a badge for unread
 * topics inside. It keeps no state: a press passes the section's id to onToggle, and the parent
 * answers with a new value for expanded.
 */
import '@/ui/i18n/messages/groupTopicLists';
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import { memo } from 'react';
import type { GroupTopicSection } from '@/im/model/topics/groupTopicSections';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { ImUnreadBadge } from '../../messaging-kit/ImUnreadBadge';
import { isTopicUnread } from './sidebarTopics';

/**
 * Kept as literal types, so that t receives known message keys and a labelKey without an entry
 * here fails the type check.
 */
const LABELS = {
  categoryPinned: 'groupTopics.categoryPinned',
  categoryArchived: 'groupTopics.categoryArchived',
  categoryStudio: 'groupTopics.categoryStudio',
  categoryStaff: 'groupTopics.categoryStaff',
  categoryIdentity: 'groupTopics.categoryIdentity',
  categoryAnnouncement: 'groupTopics.categoryAnnouncement',
  categoryDiscussion: 'groupTopics.categoryDiscussion',
} as const;

interface GroupTopicSectionHeadingProps {
  section: GroupTopicSection;
  expanded: boolean;
  /** It holds the topic that is shown. */
  active?: boolean;
  onToggle: (sectionId: string) => void;
}

/**
 * Drawn anew only when a prop is another value or object, so onToggle should stay the same
 * function between renders.
 */
export const GroupTopicSectionHeading = memo(function GroupTopicSectionHeading(
  props: GroupTopicSectionHeadingProps,
) {
  const { section, expanded, active = false, onToggle } = props;
  const { id, label, labelKey = 'categoryDiscussion', topics } = section;
  const t = useT();
  const { primaryBorder } = useBrandTokens();
  const { secondary } = useTextTokens();
  // The section's own label goes first, then its labelKey, and a section with neither is called a
  // discussion. An empty label still counts as a label.
  const name = label ?? t(LABELS[labelKey]);
  // One unread topic is enough. The badge shows only while the section is folded, since the rows
  // carry their own when it is open, but the spoken label tells it in both states. No sum is made,
  // hence the badge without a number.
  const isUnread = topics.some(isTopicUnread);
  return (
    <Pressable
      accessibilityLabel={isUnread ? `${name}, ${t('groupTopics.unread')}` : name}
      accessibilityState={{ expanded, selected: active }}
      className="min-h-[48px] flex-row items-center gap-[8px] px-[12px] active:opacity-70"
      onPress={() => onToggle(id)}
    >
      <Icon as={expanded ? ChevronDown : ChevronRight} size={16} color={secondary} />
      <Text
        numberOfLines={1}
        size="sm"
        className="flex-shrink font-semibold"
        style={{ color: active ? primaryBorder : secondary }}
      >
        {name}
      </Text>
      {!expanded && isUnread ? <ImUnreadBadge count={0} unknown /> : null}
    </Pressable>
  );
});
