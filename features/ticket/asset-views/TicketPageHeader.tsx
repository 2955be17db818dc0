import { StyleSheet, View } from 'react-native';
import { FloatingPageHeader } from '@/ui/rows/FloatingPageHeader';
import { Text } from '@/ui/text/Text';
import { useTicketTheme } from '../shared/useTicketTheme';
import { type TicketAsset, TicketAssetIcon } from '../TicketAssetIcon';

interface TicketPageHeaderProps {
  title: string;
  /** Its picture stands before the title. */
  asset?: TicketAsset;
  /** How far the header reaches over the page's side padding. */
  bleed?: number;
}

export function TicketPageHeader({ title, asset, bleed }: TicketPageHeaderProps) {
  const { primary } = useTicketTheme();
  return (
    <FloatingPageHeader
      bleed={bleed}
      center={
        <View style={styles.center}>
          {asset ? <TicketAssetIcon asset={asset} badge /> : null}
          <Text
            accessibilityRole="header"
            numberOfLines={1}
            style={[styles.title, { color: primary }]}
          >
            {title}
          </Text>
        </View>
      }
    />
  );
}

const styles = StyleSheet.create({
  // The round buttons beside it leave that much room.
  center: { marginHorizontal: -24, flexDirection: 'row', alignItems: 'center', gap: 8 },
  title: { flexShrink: 1, fontSize: 18, lineHeight: 24, fontWeight: '600' },
});
