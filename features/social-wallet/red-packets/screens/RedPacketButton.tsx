/*
 * Provides the button used across the red packet screens, in four looks, and a shorthand for the
 * large main one. Callers say what is off and what is loading; the button derives from that its
 * touch handling, spinner, opacity and text colour.
 */
import { StyleSheet } from 'react-native';
import { Text } from '@/ui/text/Text';
import { Pressable } from '@/ui/toolkit/Pressable';
import { Spinner } from '@/ui/toolkit/Spinner';
import { redPacketTheme } from '../../../messaging-kit/redPacketTheme';

interface RedPacketActionProps {
  text: string;
  onPress: () => void;
  disabled?: boolean;
  /**
   * Turns the button off as well as showing the spinner, so callers needn't also pass disabled to
   * stop a second tap.
   */
  loading?: boolean;
}

interface RedPacketButtonProps extends RedPacketActionProps {
  /** "primary" is the large one: a screen has one of them. */
  variant?: 'solid' | 'primary' | 'outline' | 'ghost';
}

export function RedPacketButton(props: RedPacketButtonProps) {
  const { text, onPress, disabled = false, loading = false, variant = 'solid' } = props;
  const isOff = disabled || loading;
  const isPrimary = variant === 'primary';
  // The two looks filled with red need the light text; outline and ghost use the primary colour.
  // The spinner takes the same colour as the text.
  const color = variant === 'solid' || isPrimary ? redPacketTheme.onRed : redPacketTheme.primary;
  return (
    <Pressable
      disabled={isOff}
      aria-busy={loading}
      className="active:opacity-80"
      style={[styles.button, styles[variant], isOff && styles.off]}
      onPress={onPress}
    >
      {loading ? <Spinner size="small" color={color} /> : null}
      <Text style={{ ...(isPrimary ? LARGE : MEDIUM), color }}>{text}</Text>
    </Pressable>
  );
}

/** What a screen is there for. */
export function RedPacketAction(props: RedPacketActionProps) {
  // The variant stands after the spread so that it wins over one that might come in with the props
  // at run time.
  return <RedPacketButton {...props} variant="primary" />;
}

const { red, surface, divider } = redPacketTheme;
const LABEL = { flexShrink: 1, textAlign: 'center' } as const;
const LARGE = { ...LABEL, fontSize: 16, lineHeight: 22, fontWeight: '600' } as const;
const MEDIUM = { ...LABEL, fontSize: 15, lineHeight: 21, fontWeight: '500' } as const;
/**
 * Looked up by variant name, so each variant needs an entry, even ghost, which adds nothing. The
 * look comes after the base in the style array: primary thus raises the minimum height from 50 to
 * 52 and the radius from 12 to 26.
 */
const styles = StyleSheet.create({
  button: {
    minHeight: 50,
    paddingHorizontal: 16,
    paddingVertical: 10,
    borderRadius: 12,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
  },
  solid: { backgroundColor: red },
  primary: { minHeight: 52, borderRadius: 26, backgroundColor: red },
  outline: { borderWidth: 1, borderColor: divider, backgroundColor: surface },
  ghost: {},
  off: { opacity: 0.5 },
});
