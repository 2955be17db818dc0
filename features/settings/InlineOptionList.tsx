/*
 * Draws a list of options as indented rows, with the selected one marked by text colour, a tinted
 * background and a check mark. The caller says which option is selected and gets the tapped value
 * back through onSelect; nothing is stored here.
 */
import Check from 'lucide-react-native/icons/check';
import { StyleSheet, View } from 'react-native';
import { ListItem } from '@/ui/rows/ListItem';
import { useFontScale } from '@/ui/text/fontContexts';
import { Text } from '@/ui/text/Text';
import { rgbaFromHex } from '@/ui/theme/rgb';
import { useBrandTokens, useTextTokens, useThemeTokenMode } from '@/ui/theme/themeContext';
import { Icon } from '@/ui/toolkit/Icon';

/**
 * The type parameter carries the caller's own string union through to onSelect, so the handler
 * needs no cast.
 */
export interface InlineOption<Value extends string> {
  value: Value;
  label: string;
  /**
   * Set by the caller for each option. The list does not check that exactly one is true.
   */
  isSelected: boolean;
}

interface InlineOptionListProps<Value extends string> {
  options: readonly InlineOption<Value>[];
  /**
   * Also called when the option that is already selected is tapped.
   */
  onSelect: (value: Value) => void;
}

/** The choices under an expanded settings row. */
export function InlineOptionList<Value extends string>(props: InlineOptionListProps<Value>) {
  const { options, onSelect } = props;
  const brand = useBrandTokens();
  const text = useTextTokens();
  const fontScale = useFontScale();
  const selectedAlpha = useThemeTokenMode() === 'dark' ? 0.14 : 0.08;
  // Rounds to whole units: at a font scale of 1.25 the start padding of 62 becomes 77.5 and then
  // 78.
  const scaled = (size: number) => Math.round(size * fontScale);
  return (
    <View style={{ paddingStart: scaled(62), paddingEnd: scaled(16), marginVertical: scaled(8) }}>
      {options.map(({ value, label, isSelected }, index) => (
        <ListItem
          key={value}
          title={
            <Text
              className="font-medium text-sm"
              style={{ color: isSelected ? brand.accentHighlight : text.primary }}
            >
              {label}
            </Text>
          }
          trailing={
            isSelected ? (
              <Icon as={Check} size={scaled(16)} color={brand.primaryBorder} />
            ) : undefined
          }
          aria-selected={isSelected}
          onPress={() => onSelect(value)}
          style={[
            styles.option,
            index < options.length - 1 && styles.gap,
            isSelected && { backgroundColor: rgbaFromHex(brand.primaryBorder, selectedAlpha) },
          ]}
        />
      ))}
    </View>
  );
}

/**
 * The gap goes to every option but the last, so with three options indexes 0 and 1 get it.
 */
const styles = StyleSheet.create({
  option: { minHeight: 44, paddingVertical: 10, paddingHorizontal: 12, borderRadius: 12 },
  gap: { marginBottom: 2 },
});
