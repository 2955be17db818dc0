/*
 * Draws one right of an administrator as a list row with a switch. It keeps no state: a press on
 * the row and a flip of the switch both call onToggle, and the parent answers with a new isOn.
 */
import type { GroupManagementCapability } from '@/im/requests/groups/managementCapabilities';
import { useT } from '@/ui/i18n/t';
import { ListItem } from '@/ui/rows/ListItem';
import { ToggleSwitch } from '@/ui/rows/ToggleSwitch';
import { Icon } from '@/ui/toolkit/Icon';
import { groupManagementCapabilityInfo } from './groupManagementCapabilityInfo';

interface CapabilityRowProps {
  capability: GroupManagementCapability;
  isOn: boolean;
  disabled: boolean;
  /**
   * Takes no value: the owner of the state works out the new one from what it holds.
   */
  onToggle: () => void;
}

export function CapabilityRow({ capability, isOn, disabled, onToggle }: CapabilityRowProps) {
  const t = useT();
  const { labelKey, descriptionKey, icon } = groupManagementCapabilityInfo(capability);
  const label = t(labelKey);
  return (
    <ListItem
      leading={<Icon as={icon} size={18} className="text-fg-secondary" />}
      title={label}
      subtitle={t(descriptionKey)}
      trailing={
        <ToggleSwitch
          accessibilityLabel={label}
          value={isOn}
          disabled={disabled}
          onValueChange={onToggle}
        />
      }
      accessibilityLabel={t(descriptionKey)}
      disabled={disabled}
      onPress={onToggle}
      style={{ paddingVertical: 6 }}
    />
  );
}
