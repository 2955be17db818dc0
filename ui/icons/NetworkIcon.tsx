/*
 * Shows a network's mark on a disc, or a globe where no mark is found. A test network also gets a
 * badge, laid over the same box, unless the caller turns it off.
 */
import Globe from 'lucide-react-native/icons/globe';
import type { Network } from '@/config/network';
import { Box } from '../toolkit/Box';
import { Icon } from '../toolkit/Icon';
import { MarkDisc } from './MarkDisc';
import { NetworkTestnetBadge } from './NetworkTestnetBadge';
import { getNetworkMark, isTestnetNetwork } from './networkMarks';

interface NetworkIconProps {
  /** Absent for all networks. */
  network?: Network;
  size?: number;
  className?: string;
  /**
   * `TokenIcon` turns this off for the small network icon in its corner, since it puts a badge on
   * the whole token picture itself.
   */
  showTestnetBadge?: boolean;
}

export function NetworkIcon(props: NetworkIconProps) {
  const { network, size = 32, className, showTestnetBadge = true } = props;
  const mark = getNetworkMark(network);
  return (
    <Box className={className} style={{ width: size, height: size }}>
      {mark ? <MarkDisc mark={mark} size={size} /> : <AnyNetwork size={size} />}
      {showTestnetBadge && isTestnetNetwork(network) ? <NetworkTestnetBadge size={size} /> : null}
    </Box>
  );
}

/**
 * The globe takes 0.62 of the disc, rounded to whole units: a size of 32 gives 20.
 */
function AnyNetwork({ size }: { size: number }) {
  return (
    <Box
      className="items-center justify-center rounded-full bg-brand-cancel-surface"
      style={{ width: size, height: size }}
    >
      <Icon as={Globe} size={Math.round(size * 0.62)} className="text-fg-secondary" />
    </Box>
  );
}
