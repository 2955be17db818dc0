/*
 * Draws a play button, a fixed row of bars and a time label from its props alone, with no state of
 * its own. A press goes out through `onToggle`, and the new `isPlaying` and `currentTime` come
 * back from the owner on the next render.
 */
import Pause from 'lucide-react-native/icons/pause';
import Play from 'lucide-react-native/icons/play';
import { StyleSheet, View } from 'react-native';
import { VOICE_MAX_DURATION_SECONDS } from '@/im/model/attachmentPolicy';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';

interface PreviewTrackProps {
  isPlaying: boolean;
  /** In seconds, both. */
  currentTime: number;
  duration: number;
  isDisabled: boolean;
  onToggle: () => void;
}

/**
 * Bar heights, the same for each recording: they aren't measured from the sound and don't move
 * while it plays. The tallest, 13, fits the row's minimum height of 15.
 */
const WAVE = [5, 9, 13, 8, 11, 6, 10, 7, 12, 8, 5];

/** The play button, and how far the recording has come. */
export function PreviewTrack(props: PreviewTrackProps) {
  const { isPlaying, currentTime, duration, isDisabled, onToggle } = props;
  const t = useT();
  const { primaryBorder, onGradient, disabledSurface } = useBrandTokens();
  return (
    <View style={styles.track}>
      <Pressable
        accessibilityLabel={t(isPlaying ? 'social.voicePreviewPause' : 'social.voicePreviewPlay')}
        disabled={isDisabled}
        hitSlop={4}
        className="active:opacity-70"
        style={[styles.play, { backgroundColor: isDisabled ? disabledSurface : primaryBorder }]}
        onPress={onToggle}
      >
        <Icon as={isPlaying ? Pause : Play} size={18} color={onGradient} />
      </Pressable>
      <View style={styles.wave}>
        {WAVE.map((height, index) => (
          <View key={index} style={[styles.bar, { height, backgroundColor: primaryBorder }]} />
        ))}
      </View>
      <Text style={styles.time}>{`${toSeconds(currentTime)} / ${toSeconds(duration)}`}</Text>
    </View>
  );
}

/**
 * Rounds up first and clamps afterwards, so both numbers of the label stay between 0 and the
 * longest allowed recording. A time of 2.1 gives 3″, exactly 0 stays 0″, and with a limit of 60 a
 * measured 60.05 gives 60″, not 61″.
 */
function toSeconds(time: number): string {
  return `${Math.max(0, Math.min(VOICE_MAX_DURATION_SECONDS, Math.ceil(time)))}″`;
}

const styles = StyleSheet.create({
  track: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 12 },
  play: { width: 42, height: 42, borderRadius: 21, alignItems: 'center', justifyContent: 'center' },
  wave: { minHeight: 15, flexDirection: 'row', alignItems: 'center', gap: 3, opacity: 0.8 },
  bar: { width: 3, borderRadius: 2 },
  time: { fontSize: 13, lineHeight: 19, fontVariant: ['tabular-nums'] },
});
