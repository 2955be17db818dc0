import type { Network } from '@/config/network';
import type { NetworkConfig } from '@/config/networkRecords';
import { NetworkOptionRow } from './NetworkOptionRow';

interface NetworkOptionListProps {
  networks: readonly NetworkConfig[];
  isSelected: (network: Network) => boolean;
  onPress: (network: Network) => void;
}

/** The rows alone: their place gives them its distances. */
export function NetworkOptionList({ networks, isSelected, onPress }: NetworkOptionListProps) {
  return networks.map(({ network, name, symbol }) => (
    <NetworkOptionRow
      key={network}
      network={network}
      title={name}
      subtitle={symbol}
      isSelected={isSelected(network)}
      onPress={() => onPress(network)}
    />
  ));
}
