/*
 * Shows a pill with a room's broadcast state and its running time. The status and the pause flag
 * together choose the colour, the mark and the words, and the elapsed time follows in the same
 * colour.
 */
import '@/ui/i18n/messages/liveControls';
import '@/ui/i18n/messages/liveDirectory';
import '@/ui/i18n/messages/liveStage';
import AudioLines from 'lucide-react-native/icons/audio-lines';
import { StyleSheet, View } from 'react-native';
import type { ImLiveRoomAccess } from '@/im/model/live/liveRoomAccess';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { rgbaFromHex } from '@/ui/theme/rgb';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Icon } from '@/ui/toolkit/Icon';
import type { LiveRoomStatus } from '../stage/liveSeat';
import { LiveRoomElapsed } from './LiveRoomElapsed';

interface NativeImLiveRoomStatusProps {
  room: ImLiveRoomAccess;
  status: LiveRoomStatus;
  streamPaused: boolean;
  /**
   * The compact pill keeps its natural width; the wide one may shrink, and its text is then cut to
   * fit one line.
   */
  compact?: boolean;
}

/** Whether the room is on air, and for how long. */
export function NativeImLiveRoomStatus(props: NativeImLiveRoomStatusProps) {
  const { room, status, streamPaused, compact = false } = props;
  const t = useT();
  const { safetyAccent, textSecondary, sheetBorder } = useBrandTokens();
  // A paused stream loses the on-air look even while its status is still 'live'.
  const isOnAir = status === 'live' && !streamPaused;
  // Built on isOnAir, so a paused audio room goes back to the dot and to the words of statusText.
  const isVoice = isOnAir && room.broadcastMode === 'audio';
  const color = isOnAir ? safetyAccent : textSecondary;
  return (
    <View
      style={[
        styles.pill,
        compact ? styles.compact : styles.wide,
        {
          borderColor: isOnAir ? rgbaFromHex(safetyAccent, 0.5) : sheetBorder,
          backgroundColor: isOnAir ? rgbaFromHex(safetyAccent, 0.12) : 'transparent',
        },
      ]}
    >
      {isVoice ? (
        <Icon as={AudioLines} size={12} color={color} />
      ) : (
        <View style={[styles.dot, { backgroundColor: color }]} />
      )}
      <Text size="xs" numberOfLines={1} style={{ color, flexShrink: 1 }}>
        {t(isVoice ? 'social.liveVoiceRoom' : statusText(status, streamPaused))}
      </Text>
      <LiveRoomElapsed room={room} color={color} />
    </View>
  );
}

/**
 * The order decides which state wins when several hold: 'ended' with a paused stream reads as
 * ended, while 'live' with a paused stream reads as paused.
 */
function statusText(status: LiveRoomStatus, streamPaused: boolean): MessageKey {
  if (status === 'joining') return 'social.liveConnectingShort';
  if (status === 'ended') return 'social.liveEndedState';
  // Joining and ended are already gone here, so a pause also covers a status that is not 'live'.
  if (streamPaused) return 'social.livePaused';
  return status === 'live' ? 'social.liveLive' : 'social.liveNotOnAir';
}

const styles = StyleSheet.create({
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 5,
    borderRadius: 12,
    borderWidth: StyleSheet.hairlineWidth,
    paddingVertical: 2,
  },
  compact: { flexShrink: 0, paddingHorizontal: 6 },
  wide: { flexShrink: 1, paddingHorizontal: 9 },
  dot: { width: 6, height: 6, borderRadius: 3 },
});
