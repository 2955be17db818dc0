/*
 * Draws the red envelope: mark, blessing, a curved flap line, the amount with its label and
 * symbol, and the status. It only shows the finished texts it is given; what to press, if
 * anything, comes in as children and sits between amount and status.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { Text } from '@/ui/text/Text';
import { RedPacketMark } from '../../../messaging-kit/RedPacketMark';
import { redPacketTheme } from '../../../messaging-kit/redPacketTheme';

interface RedPacketEnvelopeProps {
  /**
   * May be empty, as it is for a restricted packet in PacketView; the line is then left out
   * altogether.
   */
  blessing: string;
  amountLabel: string;
  amount: string;
  symbol: string;
  status: string;
  /** The seal, while there is something to open. */
  children?: ReactNode;
}

export function RedPacketEnvelope(props: RedPacketEnvelopeProps) {
  // The flap is a quadratic curve. Its control point lies at y 32, but the middle reaches only
  // 0.25·1 + 0.5·32 + 0.25·1 = 16.5, and half the stroke brings that to 17.25, just inside the
  // height of 18. A deeper curve would be cut off. Without a kept aspect ratio, it stretches to
  // the full width.
  const { blessing, amountLabel, amount, symbol, status, children } = props;
  return (
    <View style={styles.envelope}>
      <RedPacketMark size={58} />
      {blessing ? <Text style={BLESSING}>{blessing}</Text> : null}
      <Svg aria-hidden width="100%" height={18} viewBox="0 0 300 18" preserveAspectRatio="none">
        <Path
          d="M0 1Q150 32 300 1"
          fill="none"
          stroke={gold}
          strokeOpacity={0.5}
          strokeWidth={1.5}
        />
      </Svg>
      <View accessibilityLiveRegion="polite" style={styles.amount}>
        <Text style={SMALL}>{amountLabel}</Text>
        <Text selectable adjustsFontSizeToFit numberOfLines={1} style={AMOUNT}>
          {amount}
        </Text>
        <Text style={SMALL}>{symbol}</Text>
      </View>
      {children}
      <Text style={SMALL}>{status}</Text>
    </View>
  );
}

const { red, onRed, gold } = redPacketTheme;
const BLESSING = { fontSize: 18, lineHeight: 26, textAlign: 'center', color: onRed } as const;
const SMALL = { fontSize: 13, lineHeight: 19, textAlign: 'center', color: onRed } as const;
const AMOUNT = {
  maxWidth: '100%',
  fontSize: 40,
  lineHeight: 50,
  fontWeight: '600',
  textAlign: 'center',
  color: gold,
} as const;
const styles = StyleSheet.create({
  amount: { maxWidth: '100%', alignItems: 'center', gap: 8 },
  envelope: { alignItems: 'center', gap: 8, padding: 20, borderRadius: 16, backgroundColor: red },
});
