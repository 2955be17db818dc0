import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { useDoubleTapPause } from '@/ui/modal/useDoubleTapPause';
import { ImChatComposerSendAction } from '../ImChatComposerSendAction';
import type { NativeImTextComposer } from '../useNativeImTextComposer';

interface SendSlotProps {
  composer: NativeImTextComposer;
  enabled: boolean;
  busy: boolean;
  /** Tells why nothing can be sent, where that is so. */
  onExplain: (() => void) | undefined;
  holdKeyboard: () => void;
  /** Stands here while there is nothing to send. */
  children: ReactNode;
}

export function SendSlot(props: SendSlotProps) {
  const { composer, enabled, busy, onExplain, holdKeyboard, children } = props;
  const t = useT();
  // The button doesn't vanish under the finger when the draft goes out.
  const [isPressed, setPressed] = useState(false);
  const isShown = composer.hasText || isPressed;
  const canSend = enabled && !busy && composer.canSubmit;

  function press(): void {
    if (onExplain) onExplain();
    else if (canSend) {
      holdKeyboard();
      void composer.submit();
    }
  }

  return (
    <View onTouchStart={isShown && enabled ? holdKeyboard : undefined}>
      <View aria-hidden={!isShown} style={!isShown && styles.hidden}>
        <ImChatComposerSendAction
          caption={t('social.send')}
          label={onExplain && t('social.groupSendWhy')}
          isReady={enabled && composer.canSubmit}
          disabled={!isShown || !(onExplain || canSend)}
          busy={busy}
          onPressIn={({ nativeEvent }) => {
            if (!enabled) return;
            setPressed(true);
            // A key that is let go over the field presses nothing.
            if (!('key' in nativeEvent)) holdKeyboard();
          }}
          onPress={press}
          onPressOut={() => {
            if (!enabled) return setPressed(false);
            requestAnimationFrame(() => {
              holdKeyboard();
              setPressed(false);
            });
          }}
        />
      </View>
      {isShown ? null : <InPlace>{children}</InPlace>}
    </View>
  );
}

/** The second tap of a double tap on "send" isn't meant for what takes its place. */
function InPlace({ children }: { children: ReactNode }) {
  const isPausing = useDoubleTapPause();
  return <View style={[styles.over, isPausing && styles.untouchable]}>{children}</View>;
}

const styles = StyleSheet.create({
  hidden: { opacity: 0, pointerEvents: 'none' },
  over: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
  untouchable: { pointerEvents: 'none' },
});
