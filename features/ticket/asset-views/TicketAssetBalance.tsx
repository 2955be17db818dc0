/*
 * Shows a labelled balance beside a round button that hides or reveals it. The hidden flag belongs
 * to the caller: a press only calls `onToggle`, and the new state comes back as a prop. The font
 * size is estimated from the length of the amount before drawing, and the text's own shrinking to
 * fit, down to 0.6 of that size, covers what the estimate misses.
 */
import '@/ui/i18n/messages/ticketAssets';
import Eye from 'lucide-react-native/icons/eye';
import EyeOff from 'lucide-react-native/icons/eye-off';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { useFontScale } from '@/ui/text/fontContexts';
import { Text } from '@/ui/text/Text';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { useTicketTheme } from '../shared/useTicketTheme';
import { useTicketAssetDetailVisual } from './useTicketAssetDetailVisual';

const MASK = '••••••';
const AMOUNT_SIZE = 36;
/** Of the size. */
const DIGIT_WIDTH = 0.62;
/** Of the page, beside the amount. */
const TAKEN_WIDTH = 130;

interface TicketAssetBalanceProps {
  label: string;
  amount: string;
  hidden: boolean;
  onToggle: () => void;
}

/** A balance with the eye that hides and shows it. */
export function TicketAssetBalance(props: TicketAssetBalanceProps) {
  const { label, amount, hidden, onToggle } = props;
  const t = useT();
  const theme = useTicketTheme();
  const { quietBorder } = useTicketAssetDetailVisual();
  // A window 390 wide leaves 260 for the amount at a font scale of 1, and 200 at 1.3.
  const room = (useWindowDimensions().width - TAKEN_WIDTH) / useFontScale();
  // In a room of 260, ten characters would allow 41 and are capped at 36, while fourteen give 260
  // / 8.68, rounded down to 29. An empty amount divides by zero to Infinity and so also ends at
  // 36.
  const fontSize = Math.min(AMOUNT_SIZE, Math.floor(room / (DIGIT_WIDTH * amount.length)));
  return (
    <View style={styles.row}>
      <View style={styles.figures}>
        <Text style={[styles.label, { color: theme.secondary }]}>{label}</Text>
        <Text
          selectable={!hidden}
          numberOfLines={1}
          adjustsFontSizeToFit
          minimumFontScale={0.6}
          style={[styles.amount, { color: theme.primary, fontSize }]}
        >
          {hidden ? MASK : amount}
        </Text>
      </View>
      <Pressable
        accessibilityLabel={t(hidden ? 'ticketAssets.showBalance' : 'ticketAssets.hideBalance')}
        onPress={onToggle}
        className="active:opacity-80"
        style={[
          styles.eye,
          { borderColor: quietBorder, backgroundColor: theme.dark ? theme.surface : theme.card },
        ]}
      >
        <Icon as={hidden ? EyeOff : Eye} size={18} color={theme.primary} />
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  figures: { flex: 1, minWidth: 0 },
  label: { fontSize: 13, lineHeight: 20 },
  amount: { lineHeight: 46, fontWeight: '700', fontVariant: ['tabular-nums'] },
  eye: {
    width: 44,
    height: 44,
    borderRadius: 22,
    borderWidth: StyleSheet.hairlineWidth,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
