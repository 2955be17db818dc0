/*
 * Draws one join notice as three lines: the time, who joined, and their uid. The person is looked
 * up by the notice's actor in the session's profiles, and `joinNoticeIdentity` decides which name
 * and uid are shown, so the row has to make do with less while there is no profile.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import { groupJoinActorId } from '@/im/model/unreadCounts';
import { useNativeImSelector } from '@/im/session/useNativeIm';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { joinNoticeIdentity } from './joinNoticeIdentity';

interface JoinNoticeDetailsRowProps {
  item: NativeImMessage;
  timeLabel: string;
}

/**
 * Holds the place of a missing uid; without it such a row could be lower than the others.
 */
const NO_BREAK_SPACE = '\u00a0';

/** Who joined, and when. All rows are equally high. */
export const JoinNoticeDetailsRow = memo(function JoinNoticeDetailsRow(
  props: JoinNoticeDetailsRowProps,
) {
  const { item, timeLabel } = props;
  const t = useT();
  const { sheetBorder } = useBrandTokens();
  const { muted, secondary } = useTextTokens();
  // The hook below has to run for every notice, so one without an actor still needs a key.
  const actorId = groupJoinActorId(item) ?? '';
  const profile = useNativeImSelector((state) => state.profiles.get(actorId));
  // Either may be missing: without a name the uid takes its place, and without both the notice's
  // own text does.
  const { name, uid } = joinNoticeIdentity(profile);
  return (
    <View style={[styles.row, { borderBottomColor: sheetBorder }]}>
      <Text style={[styles.detail, { color: muted }]}>{timeLabel}</Text>
      <Text numberOfLines={1} style={styles.name}>
        {name ?? uid ?? item.text}
      </Text>
      <Text numberOfLines={1} style={[styles.detail, { color: secondary }]}>
        {uid ? t('social.joinNoticeUid', { uid }) : NO_BREAK_SPACE}
      </Text>
    </View>
  );
});

const styles = StyleSheet.create({
  row: { gap: 2, paddingVertical: 10, borderBottomWidth: StyleSheet.hairlineWidth },
  name: { fontSize: 14, lineHeight: 20 },
  detail: { fontSize: 11, lineHeight: 16 },
});
