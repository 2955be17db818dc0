/*
 * Lays two press targets over a thumbnail, both of which end in onPromote. The invisible one
 * covers the whole area and needs two quick presses, while the labelled button at the bottom needs
 * one and lies above it, so its presses don't count towards a pair.
 */
import { useState } from 'react';
import { Pressable, StyleSheet } from 'react-native';
import { clock } from '@/platform/clock/clock';
import '@/ui/i18n/messages/interactiveVideo';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';

const DOUBLE_PRESS_MS = 320;

/** Two quick presses anywhere on a thumbnail, or one on its button, bring it to the large area. */
export function PromoteVideo({ onPromote }: { onPromote: () => void }) {
  const t = useT();
  const label = t('social.videoPromote');
  // Passed uncalled, as a lazy initialiser: React runs it once, and the closure it returns keeps
  // the time of the last press across renders.
  const [isSecondPress] = useState(createDoublePress);
  return (
    <>
      <Pressable
        // Screen readers and keyboards press once: for them there is the button.
        aria-hidden
        focusable={false}
        onPress={() => {
          if (isSecondPress()) onPromote();
        }}
        style={StyleSheet.absoluteFill}
      />
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={label}
        accessibilityHint={t('social.videoDragHint')}
        onPress={onPromote}
        style={styles.button}
      >
        <Text numberOfLines={1} className="text-[11px] leading-[15px]" style={{ color: '#ffffff' }}>
          {label}
        </Text>
      </Pressable>
    </>
  );
}

function createDoublePress() {
  // Makes the first press infinitely late, so it can never count as a second.
  let previous = Number.NEGATIVE_INFINITY;
  return () => {
    const now = clock.now();
    // Presses at 1000 and 1300 lie 300 apart and count as a pair; at 1000 and 1320 they don't, as
    // the limit itself is excluded.
    const isSecond = now - previous < DOUBLE_PRESS_MS;
    previous = now;
    return isSecond;
  };
}

const styles = StyleSheet.create({
  button: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    minHeight: 28,
    paddingHorizontal: 4,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#000000a6',
  },
});
