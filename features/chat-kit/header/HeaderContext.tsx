/*
 * Draws the second line of a chat's header. The words come from `describeHeaderContext`; in a
 * group whose members can be shown, a button with their number stands beside them, and the words
 * themselves become a switch for the channels if there is a handler for that. Any other chat gets
 * the text alone.
 */
import Users from 'lucide-react-native/icons/users';
import { StyleSheet, View } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { MIN_TOUCH_TARGET_SIZE } from '@/ui/theme/layout';
import { useTextTokens } from '@/ui/theme/themeContext';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import type { ChatHeaderSubject } from './chatHeaderSubject';
import { countHeaderMembers, describeHeaderContext } from './describeHeaderContext';

/**
 * Takes the place of an empty text, so that the line keeps its height and the header doesn't jump
 * when words arrive.
 */
const NO_BREAK_SPACE = '\u00a0';

/** The line under the name, and in groups the way to the members. */
export function HeaderContext(props: ChatHeaderSubject) {
  const { kind, onShowMembers, onToggleChannels } = props;
  const t = useT();
  const { secondary } = useTextTokens();
  const text = (
    <Text numberOfLines={1} style={[styles.context, { color: secondary }]}>
      {describeHeaderContext(props, t) || NO_BREAK_SPACE}
    </Text>
  );
  if (kind !== 'group' || !onShowMembers) return text;
  const count = countHeaderMembers(props);
  // An unknown count is left out of the spoken label, while the button shows a dash for it.
  const members = count === undefined ? [] : [t('groupTopicProfile.members', { count })];
  return (
    <View style={styles.line}>
      {onToggleChannels ? (
        <Pressable
          accessibilityLabel={t('groupTopics.switchChannel')}
          accessibilityState={{ expanded: props.channelsOpen === true }}
          style={styles.shrinking}
          onPress={onToggleChannels}
        >
          {text}
        </Pressable>
      ) : (
        text
      )}
      <Pressable
        accessibilityLabel={[t('groupTopicMembers.title'), ...members].join(', ')}
        hitSlop={{ top: (MIN_TOUCH_TARGET_SIZE - LINE) / 2, bottom: MIN_TOUCH_TARGET_SIZE - LINE }}
        style={styles.members}
        onPress={onShowMembers}
      >
        <Icon as={Users} size={12} color={secondary} />
        <Text style={[styles.count, { color: secondary }]}>{count ?? '—'}</Text>
      </Pressable>
    </View>
  );
}

/**
 * Also the base of the button's `hitSlop`: were the smallest target 44, that would add 13.5 points
 * above and 27 below. It has to be declared before `styles`, which reads it as the module loads.
 */
const LINE = 17;

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  shrinking: { flexShrink: 1 },
  context: { flexShrink: 1, fontSize: 11, lineHeight: LINE },
  members: { maxWidth: '75%', flexDirection: 'row', alignItems: 'center', gap: 4 },
  count: { fontSize: 10, lineHeight: 14, fontVariant: ['tabular-nums'] },
});
