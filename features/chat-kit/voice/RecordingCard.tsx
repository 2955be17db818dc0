/*
 * Shows the card seen while a recording is prepared or running. `preparing` chooses between a
 * spinner and the microphone, and between two titles, and it hides the time line until recording
 * has begun. The time itself counts up at first and down towards the limit later; the card has no
 * timer and relies on fresh props.
 */
import Mic from 'lucide-react-native/icons/mic';
import { StyleSheet, View } from 'react-native';
import { VOICE_MAX_DURATION_SECONDS } from '@/im/model/attachmentPolicy';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Icon } from '@/ui/toolkit/Icon';
import { Spinner } from '@/ui/toolkit/Spinner';

interface RecordingCardProps {
  /** Still getting ready. */
  preparing: boolean;
  durationSeconds: number;
}

/** From here on people are told how long they still have. */
const COUNTDOWN_FROM_SECONDS = 50;

export function RecordingCard({ preparing, durationSeconds }: RecordingCardProps) {
  const t = useT();
  const { overlayScrim, pageBg, onGradient: color } = useBrandTokens();
  // With a limit of 60, a duration of 49 reads as 49 seconds recorded, while 50 switches the text
  // to 10 seconds remaining. It is worked out during preparation too, but isn't drawn then.
  const time =
    durationSeconds < COUNTDOWN_FROM_SECONDS
      ? t('social.voiceRecordingDuration', { seconds: durationSeconds })
      : t('social.voiceTimeRemaining', { seconds: VOICE_MAX_DURATION_SECONDS - durationSeconds });
  return (
    // Nothing that is written behind it shows through.
    <View style={[styles.frame, { backgroundColor: pageBg }]}>
      <View style={[styles.card, { backgroundColor: overlayScrim }]}>
        {preparing ? (
          <Spinner size="large" color={color} />
        ) : (
          <Icon as={Mic} size={44} color={color} />
        )}
        <Text className="font-semibold" style={[styles.title, { color }]}>
          {t(preparing ? 'social.voicePreparing' : 'social.voiceTapToStop')}
        </Text>
        <Text style={[styles.hint, { color }]}>{t('social.voiceTapRecordingHint')}</Text>
        {preparing ? null : <Text style={[styles.hint, { color }]}>{time}</Text>}
      </View>
    </View>
  );
}

/**
 * The frame clips its content because the card inside has no rounded corners of its own.
 */
const styles = StyleSheet.create({
  frame: { width: 230, maxWidth: '100%', borderRadius: 18, overflow: 'hidden' },
  card: {
    minHeight: 184,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 12,
    paddingHorizontal: 16,
    paddingVertical: 24,
  },
  title: { fontSize: 16, lineHeight: 22, textAlign: 'center' },
  hint: { fontSize: 11, lineHeight: 17, textAlign: 'center' },
});
