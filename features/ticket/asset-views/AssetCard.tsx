/*
 * Wraps a view in the themed border and surface that the asset pages share.
 */
import { StyleSheet, View, type ViewProps } from 'react-native';
import { useTicketAssetDetailVisual } from './useTicketAssetDetailVisual';

export function AssetCard({ style, ...rest }: ViewProps) {
  const { border, surface } = useTicketAssetDetailVisual();
  // The caller's style comes last in the list and so overrides the card's.
  return (
    <View
      {...rest}
      style={[styles.card, { borderColor: border, backgroundColor: surface }, style]}
    />
  );
}

const styles = StyleSheet.create({
  card: { gap: 14, padding: 16, borderWidth: 1, borderRadius: 20 },
});
