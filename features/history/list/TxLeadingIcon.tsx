/*
 * Picks the picture at the start of a history row. In the history of one token it is an arrow that
 * shows the direction. In the global history it is the icon of the token that was moved, or a
 * glyph on a disc where there is no single token to show.
 */
import ArrowDown from 'lucide-react-native/icons/arrow-down';
import ArrowLeftRight from 'lucide-react-native/icons/arrow-left-right';
import ArrowUp from 'lucide-react-native/icons/arrow-up';
import ShieldCheck from 'lucide-react-native/icons/shield-check';
import type { Network } from '@/config/network';
import { TokenIcon } from '@/ui/icons/TokenIcon';
import { tokenSymbolMonogram } from '@/ui/icons/tokenSymbolMonogram';
import { Box } from '@/ui/toolkit/Box';
import { Icon, type IconGlyph } from '@/ui/toolkit/Icon';
import type { TxDescription } from './describeTx';

const GLOBAL_SIZE = 44;
const TOKEN_SIZE = 40;

interface TxLeadingIconProps {
  description: TxDescription;
  variant: 'global' | 'token';
  /** Set for a transfer of this token. */
  tokenAddress?: string;
  /**
   * Together with the address it selects the token icon; the symbol only serves for the letters
   * that stand in for it.
   */
  network: Network;
  symbol: string;
}

export function TxLeadingIcon(props: TxLeadingIconProps) {
  const { variant, tokenAddress, network, symbol } = props;
  const { isExchange, isOutgoing } = props.description;
  if (variant === 'token') {
    // Exchange is checked first, because a swap sent by this account is outgoing as well and would
    // otherwise get the plain up arrow.
    const glyph = isExchange ? ArrowLeftRight : isOutgoing ? ArrowUp : ArrowDown;
    const isIncoming = !isExchange && !isOutgoing;
    return (
      <Disc
        glyph={glyph}
        size={TOKEN_SIZE}
        className={isIncoming ? 'text-success-500' : 'text-fg-primary'}
      />
    );
  }
  // Without a token address the row is no transfer, so what is not an exchange, such as an
  // approval or a contract call, gets the shield.
  if (isExchange || !tokenAddress) {
    return <Disc glyph={isExchange ? ArrowLeftRight : ShieldCheck} size={GLOBAL_SIZE} />;
  }
  return (
    <TokenIcon
      network={network}
      address={tokenAddress}
      size={GLOBAL_SIZE}
      showTestnetBadge={false}
      fallbackLabel={tokenSymbolMonogram(symbol)}
    />
  );
}

interface DiscProps {
  glyph: IconGlyph;
  size: number;
  className?: string;
}

function Disc({ glyph, size, className = 'text-fg-primary' }: DiscProps) {
  return (
    <Box
      className="items-center justify-center rounded-full bg-brand-action-surface"
      style={{ width: size, height: size }}
    >
      <Icon as={glyph} size="lg" className={className} />
    </Box>
  );
}
