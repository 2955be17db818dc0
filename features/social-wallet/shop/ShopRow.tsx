import { StyleSheet, View } from 'react-native';
import { Text } from '@/ui/text/Text';
import { shopTexts } from './shopStyles';

export function ShopRow({ label, value }: { label: string; value: string }) {
  return (
    <View style={styles.row}>
      <Text style={[shopTexts.subtitle, styles.label]}>{label}</Text>
      <Text selectable style={[shopTexts.strong, styles.value]}>
        {value}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { minHeight: 32, flexDirection: 'row', alignItems: 'center', gap: 12 },
  label: { flex: 1 },
  value: { maxWidth: '62%', textAlign: 'right' },
});
