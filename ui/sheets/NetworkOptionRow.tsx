import CircleCheck from 'lucide-react-native/icons/circle-check';
import type { Network } from '@/config/network';
import { NetworkIcon } from '../icons/NetworkIcon';
import { Text } from '../text/Text';
import { Box } from '../toolkit/Box';
import { Icon } from '../toolkit/Icon';
import { Pressable } from '../toolkit/Pressable';
import { useOptionLook } from './useOptionLook';

const ICON_SIZE = 36;

interface NetworkOptionRowProps {
  /** Absent for all networks. */
  network?: Network;
  title: string;
  subtitle?: string;
  isSelected: boolean;
  onPress: () => void;
}

export function NetworkOptionRow(props: NetworkOptionRowProps) {
  const { network, title, subtitle, isSelected, onPress } = props;
  const look = useOptionLook(isSelected);
  return (
    <Pressable
      testID={`network-${network ?? 'all'}`}
      onPress={onPress}
      aria-selected={isSelected}
      className="min-h-[60px] flex-row items-center gap-[12px] rounded-[18px] border px-[14px] py-[10px] active:opacity-80"
      style={look}
    >
      <NetworkIcon network={network} size={ICON_SIZE} />
      <Box className="min-w-0 flex-1 gap-[3px]">
        <Text numberOfLines={1} className="font-medium text-fg-primary">
          {title}
        </Text>
        {subtitle ? (
          <Text numberOfLines={1} className="text-xs text-fg-secondary">
            {subtitle}
          </Text>
        ) : null}
      </Box>
      {isSelected ? <Icon as={CircleCheck} size="lg" color={look.borderColor} /> : null}
    </Pressable>
  );
}
