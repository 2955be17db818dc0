import { StyleSheet, View } from 'react-native';
import { ToggleSwitch } from '@/ui/rows/ToggleSwitch';
import { ImSettingsRow } from './ImSettingsRow';

interface ImSettingsToggleProps {
  label: string;
  description?: string;
  value: boolean;
  onValueChange: (value: boolean) => void;
  disabled?: boolean;
  last?: boolean;
}

/** Only the switch reacts to touch. */
export function ImSettingsToggle(props: ImSettingsToggleProps) {
  const { value, onValueChange, ...row } = props;
  return (
    <ImSettingsRow {...row}>
      <View style={styles.area}>
        <ToggleSwitch
          accessibilityLabel={row.label}
          value={value}
          onValueChange={onValueChange}
          disabled={row.disabled}
        />
      </View>
    </ImSettingsRow>
  );
}

// The touch area reaches into the row's own padding, so that the row is as high as others.
const styles = StyleSheet.create({ area: { marginVertical: -11 } });
