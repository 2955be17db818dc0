/*
 * Gives the developer page its rows: a list item with fixed spacing, and a variant that ends in a
 * switch.
 */
import type { ComponentProps } from 'react';
import { StyleSheet } from 'react-native';
import { ListItem } from '@/ui/rows/ListItem';
import { Switch } from '@/ui/rows/Switch';
import { useAppSwitchAppearance } from '../useAppSwitchAppearance';

export function DeveloperRow(props: ComponentProps<typeof ListItem>) {
  // The style comes after the spread, so it replaces any style that a caller passes.
  return <ListItem {...props} style={styles.row} />;
}

interface DeveloperSwitchRowProps {
  title: string;
  subtitle?: string;
  value: boolean;
  disabled?: boolean;
  onChange: (isOn: boolean) => void;
}

/**
 * The switch is controlled: it shows value, and onChange must lead to a new value for it to stay
 * moved.
 */
export function DeveloperSwitchRow(props: DeveloperSwitchRowProps) {
  const { title, subtitle, value, disabled, onChange } = props;
  return (
    <DeveloperRow
      title={title}
      subtitle={subtitle}
      trailing={
        <Switch
          {...useAppSwitchAppearance()}
          accessibilityLabel={title}
          value={value}
          disabled={disabled}
          onValueChange={onChange}
        />
      }
    />
  );
}

const styles = StyleSheet.create({
  row: { minHeight: 56, paddingHorizontal: 14, paddingVertical: 8 },
});
