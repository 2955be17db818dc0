/*
 * Draws one topic of the directory: avatar, headline, audience and a line of preview, with the
 * row's actions at the right. Flags from the item tell it where it stands in the card, and from
 * them it takes its corners and divider. The actions stand beside the pressable area and not in
 * it, so their presses don't open the topic; opening is off while topics are put in order.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import type { GroupTopic } from '@/im/model/groups/groupTopics';
import { useLanguage, useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Pressable } from '@/ui/toolkit/Pressable';
import { GroupTopicAudience } from '../../../chat-kit/GroupTopicAudience';
import { GroupTopicAvatar } from '../../../chat-kit/GroupTopicAvatar';
import { ImUnreadBadge } from '../../../messaging-kit/ImUnreadBadge';
import { RowActions, type RowActionsProps } from './RowActions';
import { topicPreview } from './topicPreview';

interface GroupTopicDirectoryRowProps extends RowActionsProps {
  showDivider: boolean;
  /** The ends of the card that the rows make. */
  isFirst: boolean;
  isLast: boolean;
  onOpen: (topic: GroupTopic) => void;
}

const AVATAR = 32;
const RADIUS = 16;
/**
 * Used twice: the next row covers this much of the row's bottom edge, and the divider is raised by
 * the same amount so that it stays visible.
 */
const OVERLAP = 1;
/**
 * Fills the preview line when there is no text, so the line keeps its height.
 */
const BLANK = ' ';

/**
 * With memo a row is drawn again when a prop changes by identity, so the callbacks handed in must
 * stay the same between renders for this to save work.
 */
export const GroupTopicDirectoryRow = memo(function GroupTopicDirectoryRow(
  props: GroupTopicDirectoryRowProps,
) {
  const { topic, ordering, isFirst, isLast, onOpen } = props;
  const t = useT();
  const { actionSurface, safetyCardBorder } = useBrandTokens();
  const name = topic.legacyDefault ? t('groupTopics.general') : topic.title;
  // Parts that don't apply are empty and get filtered out before joining, so a topic with nothing
  // unread is read out as its name alone, without stray commas.
  const label = [
    name,
    topic.hasUnread ? t('groupTopics.unread') : '',
    topic.unreadUnknown ? t('groupTopics.unreadUnknown') : '',
  ];
  // Spreading false adds nothing, so a middle row gets no corners, and a row that is both first
  // and last gets all four.
  const corners = {
    ...(isFirst && { borderTopLeftRadius: RADIUS, borderTopRightRadius: RADIUS }),
    ...(isLast && { borderBottomLeftRadius: RADIUS, borderBottomRightRadius: RADIUS }),
  };
  return (
    <View style={[styles.row, { backgroundColor: actionSurface }, corners]}>
      <Pressable
        accessibilityLabel={label.filter(Boolean).join(', ')}
        accessibilityHint={topic.canJoin ? t('groupTopics.joinToRead') : undefined}
        disabled={ordering}
        className="active:opacity-65"
        style={styles.main}
        onPress={() => onOpen(topic)}
      >
        <View style={styles.avatar}>
          <GroupTopicAvatar topic={topic} size={AVATAR} />
        </View>
        <View style={styles.texts}>
          <Headline topic={topic} name={name} showsDate={!ordering} />
          <GroupTopicAudience topic={topic} />
          <Text numberOfLines={1} size="sm" className="text-fg-secondary">
            {topicPreview(topic, t) || BLANK}
          </Text>
        </View>
      </Pressable>
      <RowActions {...props} />
      {props.showDivider ? (
        <View style={[styles.divider, { backgroundColor: safetyCardBorder }]} />
      ) : null}
    </View>
  );
});

interface HeadlineProps {
  topic: GroupTopic;
  name: string;
  showsDate: boolean;
}

function Headline({ topic, name, showsDate }: HeadlineProps) {
  const t = useT();
  const language = useLanguage();
  // An exact count wins over the vague mark: a count of 3 is shown as it is even if unreadUnknown
  // is set, while a count of 0 with hasUnread shows the unknown form.
  const { status, latest, unreadCount = 0, hasUnread, unreadUnknown } = topic;
  // Compared with undefined and not tested for truth, so a time of 0 would still give a date.
  // While ordering the date is left out.
  const sentAt = showsDate && latest?.sentTime !== undefined ? new Date(latest.sentTime) : null;
  return (
    <View style={styles.headline}>
      <Text numberOfLines={1} className="flex-shrink font-semibold">
        {name}
      </Text>
      {status === 'active' ? null : (
        <Text size="xs" className="text-fg-muted">
          {t(`imChannelGovernance.state.${status}`)}
        </Text>
      )}
      <ImUnreadBadge
        count={unreadCount}
        unknown={unreadCount <= 0 && (hasUnread || unreadUnknown)}
      />
      {sentAt ? (
        <Text size="xs" className="ml-auto text-fg-muted">
          {sentAt.toLocaleDateString(language, { month: 'short', day: 'numeric' })}
        </Text>
      ) : null}
    </View>
  );
}

/**
 * The divider starts at 12 + 32 + 12 = 56, which is the left padding, the avatar and the gap, so
 * it lines up with the texts and not with the avatar. If one of these changes in `main`, the sum
 * must follow.
 */
const styles = StyleSheet.create({
  // Rows overlap by a hair: their heights aren't whole, and the page would show through.
  row: { flexDirection: 'row', alignItems: 'center', paddingRight: 8, marginBottom: -OVERLAP },
  main: {
    flex: 1,
    minWidth: 0,
    minHeight: 72,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingLeft: 12,
    paddingVertical: 8,
  },
  avatar: { width: AVATAR, alignItems: 'center' },
  texts: { flex: 1, minWidth: 0, gap: 2 },
  headline: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  divider: {
    position: 'absolute',
    left: 12 + AVATAR + 12,
    right: 0,
    bottom: OVERLAP,
    height: StyleSheet.hairlineWidth,
  },
});
