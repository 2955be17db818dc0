import { StyleSheet } from 'react-native';
import { PlexMonoWeightMap } from '@/ui/text/fontFaces';
import { Text, type TextProps } from '@/ui/text/Text';

/** The number of an order, a package, a payout, a box or a transfer. */
export function TicketBusinessNoText({ style, selectable = true, ...rest }: TextProps) {
  return <Text {...rest} selectable={selectable} style={[styles.number, style]} />;
}

const styles = StyleSheet.create({
  number: { fontFamily: PlexMonoWeightMap.regular, fontVariant: ['tabular-nums'] },
});
