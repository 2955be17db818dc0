/*
 * Lays out the wallet's name and address, a network badge and optional extra content in one
 * wrapping row. It shows the texts as it gets them, so shortening the address and choosing
 * placeholders is up to the caller.
 */
import Wallet from 'lucide-react-native/icons/wallet';
import type { ReactNode } from 'react';
import type { Network } from '@/config/network';
import { NetworkIcon } from '@/ui/icons/NetworkIcon';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';

interface SwapIdentityProps {
  walletName: string;
  /** As it is shown. */
  address: string;
  /** For a screen reader, which gets the whole address. */
  addressLabel?: string;
  /**
   * Null leaves out the icon only; the badge still shows networkName.
   */
  network: Network | null;
  networkName: string;
  /** What else belongs into the row. */
  children?: ReactNode;
}

/** Whose tokens are swapped, and where. */
export function SwapIdentity(props: SwapIdentityProps) {
  const { walletName, address, addressLabel, network, networkName, children } = props;
  // The middle column takes the free width but keeps at least 9rem. When the badge or the children
  // no longer fit beside it, they wrap onto another line instead of squeezing the name, which is
  // cut to one line.
  return (
    <Box className="flex-row flex-wrap items-center gap-[10px]">
      <Box className="h-[36px] w-[36px] items-center justify-center rounded-[10px] bg-brand-action-surface">
        <Icon as={Wallet} className="text-brand-accent" />
      </Box>
      <Box className="min-w-[9rem] flex-1">
        <Text numberOfLines={1} className="text-[14px] font-semibold leading-[20px]">
          {walletName}
        </Text>
        <Text
          numberOfLines={1}
          accessibilityLabel={addressLabel}
          className="text-[12px] leading-[17px] text-fg-secondary"
        >
          {address}
        </Text>
      </Box>
      <Box className="min-h-[32px] max-w-full flex-row items-center gap-[6px] rounded-full bg-brand-action-surface px-[10px]">
        {network ? <NetworkIcon network={network} size={16} /> : null}
        <Text numberOfLines={1} className="shrink text-[12px] font-medium leading-[17px]">
          {networkName}
        </Text>
      </Box>
      {children}
    </Box>
  );
}
