/*
 * Renders the recorder's state as one wide button and passes presses back to it. The recorder
 * handed in holds all the state; a press calls `toggle`, while a screen reader can also call
 * `cancel` through a named action or the escape gesture.
 */
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Pressable } from '@/ui/toolkit/Pressable';
import type { NativeImVoiceRecorder } from '../voice/types';

interface VoiceButtonProps {
  voice: NativeImVoiceRecorder;
  isUsable: boolean;
}

/** Takes the place of the field: one tap records, the next one stops. */
export function VoiceButton({ voice, isUsable }: VoiceButtonProps) {
  const { recording, preparing, toggle, cancel } = voice;
  const t = useT();
  const { primaryBorder, onGradient, disabledSurface, actionSurface } = useBrandTokens();
  const label = t(describeVoice(voice));
  // Counts only while nothing is recorded, since `recording` picks the background first.
  const idleSurface = preparing ? disabledSurface : actionSurface;
  return (
    <Pressable
      testID="im-voice-toggle"
      accessibilityLabel={label}
      accessibilityHint={t('social.voiceTapAccessibilityHint')}
      accessibilityActions={[{ name: 'cancel', label: t('social.voiceCancel') }]}
      disabled={!isUsable}
      className="min-h-[44px] flex-1 items-center justify-center rounded-[12px] px-[12px] active:opacity-70"
      style={{ backgroundColor: recording ? primaryBorder : idleSurface }}
      onAccessibilityAction={() => void cancel()}
      onAccessibilityEscape={() => void cancel()}
      onPress={() => void toggle()}
    >
      <Text numberOfLines={1} style={recording && { color: onGradient }}>
        {label}
      </Text>
    </Pressable>
  );
}

/**
 * The order matters where several flags are set: recording wins over preparing, and preparing over
 * busy. A recorder that is recording and busy still offers to stop.
 */
function describeVoice({ recording, preparing, busy }: NativeImVoiceRecorder): MessageKey {
  if (recording) return 'social.voiceTapToStop';
  if (preparing) return 'social.voicePreparing';
  return busy ? 'social.messageSending' : 'social.voiceTapToRecord';
}
