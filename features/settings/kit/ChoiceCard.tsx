/*
 * Renders a settings card with one pressable row per choice and a round check mark at the end of
 * each selected one. It holds no selection itself: a press hands the row's value to onSelect, and
 * the mark moves only when the caller passes new isSelected flags.
 */
import Check from 'lucide-react-native/icons/check';
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { SettingsPageCard } from '@/ui/page/SettingsPageCard';
import { ListItem } from '@/ui/rows/ListItem';
import { useFontScale } from '@/ui/text/fontContexts';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { Center } from '@/ui/toolkit/Center';
import { Icon } from '@/ui/toolkit/Icon';

/**
 * Values must still differ once turned into strings, since String(value) is the row's React key.
 */
interface Choice<Value> {
  value: Value;
  label: ReactNode;
  isSelected: boolean;
}

interface ChoiceCardProps<Value> {
  choices: readonly Choice<Value>[];
  onSelect: (value: Value) => void;
}

/** Some choices, one of them marked. */
export function ChoiceCard<Value extends string | boolean>(props: ChoiceCardProps<Value>) {
  const { choices, onSelect } = props;
  return (
    <SettingsPageCard>
      {choices.map(({ value, label, isSelected }, index) => (
        <ListItem
          key={String(value)}
          title={label}
          trailing={isSelected ? <SelectedMark /> : undefined}
          separator={index < choices.length - 1}
          aria-selected={isSelected}
          onPress={() => onSelect(value)}
          style={styles.row}
        />
      ))}
    </SettingsPageCard>
  );
}

function SelectedMark() {
  // Circle and check follow the font scale together: 20 and 13 at scale 1, 40 and 26 at scale 2.
  const size = Math.round(20 * useFontScale());
  const { inverse } = useTextTokens();
  const { cancelText } = useBrandTokens();
  return (
    <Center
      className="rounded-full"
      style={{ width: size, height: size, backgroundColor: cancelText }}
    >
      <Icon as={Check} size={Math.round(size * 0.65)} color={inverse} strokeWidth={3} />
    </Center>
  );
}

const styles = StyleSheet.create({
  row: { minHeight: 56, paddingHorizontal: 16, paddingVertical: 10 },
});
