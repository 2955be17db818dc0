/*
 * Puts a small button over the upper right corner of its parent and reports a press through
 * `onPress`. It keeps no state; what opens then is up to the caller.
 */
import '@/ui/i18n/messages/liveStage';
import Maximize2 from 'lucide-react-native/icons/maximize-2';
import { StyleSheet } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';

interface NativeImLiveVideoExpandButtonProps {
  /**
   * Goes into the spoken label only, as the button shows nothing but an icon.
   */
  name: string;
  onPress: () => void;
}

/** Lifts one participant's picture out of the stage. */
export function NativeImLiveVideoExpandButton(props: NativeImLiveVideoExpandButtonProps) {
  const t = useT();
  const { overlayScrim, onGradient } = useBrandTokens();
  return (
    <Pressable
      accessibilityLabel={t('social.liveWatchParticipant', { name: props.name })}
      hitSlop={4}
      onPress={props.onPress}
      style={[styles.button, { backgroundColor: overlayScrim }]}
    >
      <Icon as={Maximize2} size={15} color={onGradient} />
    </Pressable>
  );
}

/**
 * The touch area is 32 + 2 * 4 = 40 points wide and high, so it reaches right into the parent's
 * corner.
 */
const styles = StyleSheet.create({
  button: {
    position: 'absolute',
    top: 4,
    right: 4,
    width: 32,
    height: 32,
    borderRadius: 9,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
