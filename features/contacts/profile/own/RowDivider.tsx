import { StyleSheet, View } from 'react-native';
import { rgbaFromHex } from '@/ui/theme/rgb';
import { useTextTokens } from '@/ui/theme/themeContext';

/** Between the rows of a card; `icons` leaves out the column in which they have their icons. */
export function RowDivider({ icons = false }: { icons?: boolean }) {
  const backgroundColor = rgbaFromHex(useTextTokens().primary, 0.08);
  return <View style={[styles.line, icons && styles.besideIcons, { backgroundColor }]} />;
}

const styles = StyleSheet.create({
  line: { height: StyleSheet.hairlineWidth, marginHorizontal: 16 },
  besideIcons: { marginLeft: 62, marginRight: 14 },
});
