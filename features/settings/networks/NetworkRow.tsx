/*
 * Renders one network as a row with its icon, name and symbol, and a switch at the end. Name and
 * symbol come from the network's config, while the switch's state comes from the row it is given.
 * It holds no state, so the switch follows the next row the parent passes.
 */
import { StyleSheet } from 'react-native';
import { NetworkConfigs } from '@/config/networkConfigs';
import { NetworkIcon } from '@/ui/icons/NetworkIcon';
import { ListItem } from '@/ui/rows/ListItem';
import { Switch } from '@/ui/rows/Switch';
import { useAppSwitchAppearance } from '../useAppSwitchAppearance';
import type { NetworkManagementRow } from './selectNetworkManagementOptions';

interface NetworkRowProps {
  row: NetworkManagementRow;
  /**
   * Declared without the switch's new value: it means flip, not set.
   */
  onToggle: () => void;
}

export function NetworkRow({ row, onToggle }: NetworkRowProps) {
  const { name, symbol } = NetworkConfigs[row.network];
  return (
    <ListItem
      leading={<NetworkIcon network={row.network} size={36} />}
      title={name}
      subtitle={symbol}
      trailing={
        <Switch
          {...useAppSwitchAppearance()}
          accessibilityLabel={name}
          value={row.isEnabled}
          disabled={row.isSwitchDisabled}
          onValueChange={onToggle}
        />
      }
      separator
      style={styles.row}
    />
  );
}

const styles = StyleSheet.create({
  row: { minHeight: 60, paddingHorizontal: 14, paddingVertical: 8 },
});
