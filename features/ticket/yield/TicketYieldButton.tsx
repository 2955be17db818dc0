/*
 * Draws a pill-shaped button with a gradient behind its label. The gradient fills the button
 * absolutely and comes before the text, so it adds nothing to the size and the label stays on top.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet } from 'react-native';
import { useFontScale } from '@/ui/text/fontContexts';
import { Text } from '@/ui/text/Text';
import { Button } from '@/ui/toolkit/Button';

interface TicketYieldButtonProps {
  label: string;
  /**
   * From the left edge to the right one.
   */
  colors: readonly [string, string];
  foreground: string;
  /** Under the label. */
  foregroundShadow?: string;
  compact?: boolean;
  disabled?: boolean;
  onPress: () => void;
}

export function TicketYieldButton(props: TicketYieldButtonProps) {
  const { label, colors, foreground, foregroundShadow, compact = false, disabled, onPress } = props;
  // Lets the button grow with the text. At a scale of 1.5 a compact one is at least 60 high and
  // 150 wide; the other is at least 76.5 high and has no least width. A longer label can still
  // make either larger.
  const scale = useFontScale();
  return (
    <Button
      accessibilityLabel={label}
      disabled={disabled}
      onPress={onPress}
      className="overflow-hidden rounded-full active:opacity-90"
      style={{
        minHeight: (compact ? 40 : 51) * scale,
        minWidth: compact ? 100 * scale : undefined,
      }}
    >
      <LinearGradient
        colors={colors}
        start={{ x: 0, y: 0 }}
        end={{ x: 1, y: 0 }}
        style={StyleSheet.absoluteFill}
      />
      <Text
        style={[
          styles.label,
          { fontSize: compact ? 14 : 16, color: foreground },
          foregroundShadow ? [styles.shadow, { textShadowColor: foregroundShadow }] : undefined,
        ]}
      >
        {label}
      </Text>
    </Button>
  );
}

const styles = StyleSheet.create({
  label: { fontWeight: '600', textAlign: 'center' },
  shadow: { textShadowOffset: { width: 0, height: 1 }, textShadowRadius: 1 },
});
