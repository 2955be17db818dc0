import { StyleSheet, View } from 'react-native';
import { Text } from '@/ui/text/Text';
import { Pressable } from '@/ui/toolkit/Pressable';
import { socialShopTheme } from '../../messaging-kit/socialShopTheme';
import { shopTexts } from './shopStyles';

interface ShopChoiceProps {
  label: string;
  options: readonly { readonly value: string; readonly text: string; readonly note?: string }[];
  selected: string | undefined;
  onSelect: (value: string) => void;
}

/** One of a few, as chips. */
export function ShopChoice({ label, options, selected, onSelect }: ShopChoiceProps) {
  return (
    <View accessibilityRole="radiogroup" accessibilityLabel={label} style={styles.options}>
      {options.map(({ value, text, note }) => (
        <Pressable
          key={value}
          accessibilityRole="radio"
          aria-checked={value === selected}
          style={[styles.option, value === selected && styles.selected]}
          onPress={() => onSelect(value)}
        >
          <Text style={shopTexts.strong}>{text}</Text>
          {note ? <Text style={shopTexts.small}>{note}</Text> : null}
        </Pressable>
      ))}
    </View>
  );
}

const { mutedSurface, gold } = socialShopTheme;
const styles = StyleSheet.create({
  options: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  option: {
    minHeight: 44,
    paddingHorizontal: 14,
    paddingVertical: 8,
    borderRadius: 12,
    borderWidth: 1,
    borderColor: mutedSurface,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: mutedSurface,
  },
  selected: { borderColor: gold },
});
