/*
 * Draws the name at the top of a chat: a topic's title with its country's flag, or else the chat's
 * own title. With a handler for the channels the name becomes a button with an arrow, and a dot
 * tells of news in other channels; without one it is plain text. It holds no state, as the props
 * tell whether the channels are open.
 */
import '@/ui/i18n/messages/messagingHome';
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import { StyleSheet, View } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { groupTopicFlag } from '../groupTopics';
import type { ChatHeaderSubject } from './chatHeaderSubject';

/** The name of the chat, or of the topic in it; where there are topics, it opens them. */
export function HeaderTitle(props: ChatHeaderSubject) {
  const { kind, title, channelTopic, otherChannelsUnread = false, onToggleChannels } = props;
  const t = useT();
  const { accentHighlight } = useBrandTokens();
  const { secondary } = useTextTokens();
  // The group's own chat counts as no topic here, so it keeps the group's title and gets no flag.
  const topic = channelTopic?.legacyDefault ? undefined : channelTopic;
  const name = topic?.title ?? title;
  const flag = groupTopicFlag(topic?.profile?.region?.countryCode);
  // `trim` takes away the space that is left in front when there is no flag.
  const text = (
    <Text
      accessibilityRole="header"
      bold
      numberOfLines={kind === 'group' ? 2 : 1}
      style={styles.name}
    >
      {`${flag} ${name}`.trim()}
    </Text>
  );
  if (!onToggleChannels) return text;
  // The dot has no words of its own, so the same news is added to the spoken label.
  const news = otherChannelsUnread ? [t('groupTopics.subchannelNewMessages')] : [];
  return (
    <Pressable
      accessibilityLabel={[name, t('groupTopics.switchChannel'), ...news].join(', ')}
      accessibilityState={{ expanded: props.channelsOpen === true }}
      style={styles.line}
      onPress={onToggleChannels}
    >
      {text}
      <Icon
        as={ChevronDown}
        size={14}
        color={secondary}
        style={props.channelsOpen ? styles.turned : undefined}
      />
      {otherChannelsUnread ? (
        <View style={[styles.dot, { backgroundColor: accentHighlight }]} />
      ) : null}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  name: { flexShrink: 1, fontSize: 14, lineHeight: 20 },
  turned: { transform: [{ rotate: '180deg' }] },
  dot: { width: 6, height: 6, borderRadius: 3 },
});
