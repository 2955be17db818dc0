/*
 * Turns the latest notice about a room's arrivals into a one-line pill that goes away by itself. A
 * timer remembers the notice whose time is over, and the pill shows as long as the current notice
 * is another object than that one. Its text is made from the first user id, looked up among the
 * profiles, and from the total.
 */
import '@/ui/i18n/messages/liveStage';
import LogIn from 'lucide-react-native/icons/log-in';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { recordText } from '@/features/messaging-kit/recordText';
import { personName } from '@/im/model/personName';
import { type Translate, useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Icon } from '@/ui/toolkit/Icon';
import type { LiveRoomActivityNotice } from './liveParticipant';
import type { LiveProfiles } from './liveSeat';

interface NativeImLiveRoomActivityNoticeProps {
  notice: LiveRoomActivityNotice | null;
  profiles: LiveProfiles;
  presentation: 'audio' | 'video';
}

/**
 * In milliseconds, counted anew for a notice that replaces another.
 */
const SHOWN_MS = 4200;

/** Says for a moment who has come. Beneath seats it keeps its place, so that nothing moves. */
export function NativeImLiveRoomActivityNotice(props: NativeImLiveRoomActivityNoticeProps) {
  const { notice, profiles, presentation } = props;
  const t = useT();
  const { cancelSurface, actionSurface } = useBrandTokens();
  // Holds the expired notice itself and not a flag: a new notice object differs from it at once
  // and shows in the same render, with nothing to reset.
  const [passed, setPassed] = useState<LiveRoomActivityNotice | null>(null);
  useEffect(() => {
    if (!notice) return;
    const timer = setTimeout(() => setPassed(notice), SHOWN_MS);
    // A notice that is replaced before its time, or an unmount, cancels the timer still pending.
    return () => clearTimeout(timer);
  }, [notice]);

  const isShown = notice !== null && notice !== passed;
  if (!isShown) return presentation === 'video' ? null : <View style={styles.slot} />;
  const text = noticeText(t, notice, profiles);
  return (
    <View pointerEvents="none" style={presentation === 'video' ? null : styles.slot}>
      <View
        accessible
        accessibilityLiveRegion="polite"
        accessibilityLabel={text}
        style={[styles.pill, { backgroundColor: cancelSurface }]}
      >
        <View style={[styles.circle, { backgroundColor: actionSurface }]}>
          <Icon as={LogIn} size={12} />
        </View>
        <Text size="xs" numberOfLines={1} className="shrink">
          {text}
        </Text>
      </View>
    </View>
  );
}

function noticeText(t: Translate, notice: LiveRoomActivityNotice, profiles: LiveProfiles): string {
  const { kind, userIds, total } = notice;
  if (kind === 'welcome') return t('social.liveChatWelcome');
  const profile = profiles.get(userIds[0] ?? '');
  // With || an empty name gives way to the address too, not only a missing one.
  const name = personName(profile) || recordText(profile, 'address');
  // The person named is not counted again: a total of 4 gives one name and a count of 3.
  return total > 1
    ? t('social.liveActivityJoinedMany', { name, count: total - 1 })
    : t('social.liveActivityJoined', { name });
}

const styles = StyleSheet.create({
  slot: { height: 34, justifyContent: 'center' },
  pill: {
    alignSelf: 'flex-start',
    maxWidth: '92%',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    borderRadius: 15,
    paddingLeft: 4,
    paddingRight: 11,
    paddingVertical: 4,
  },
  circle: {
    width: 22,
    height: 22,
    borderRadius: 11,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
