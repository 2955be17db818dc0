import Box3d from 'lucide-react-native/icons/box';
import Coins from 'lucide-react-native/icons/coins';
import Gem from 'lucide-react-native/icons/gem';
import Package from 'lucide-react-native/icons/package';
import Sparkles from 'lucide-react-native/icons/sparkles';
import Ticket from 'lucide-react-native/icons/ticket';
import { View } from 'react-native';
import { Icon, type IconGlyph } from '@/ui/toolkit/Icon';

export type TicketAsset = 'ticket' | 'pts' | 'usdt' | 'rwa' | 'package' | 'box';

const PICTURES: Readonly<Record<TicketAsset, { glyph: IconGlyph; background: string }>> = {
  ticket: { glyph: Ticket, background: '#7C4DFF' },
  pts: { glyph: Sparkles, background: '#F59E0B' },
  usdt: { glyph: Coins, background: '#26A17B' },
  rwa: { glyph: Gem, background: '#B8860B' },
  package: { glyph: Package, background: '#2775CA' },
  box: { glyph: Box3d, background: '#D946EF' },
};

/** The badge of what the Ticket platform holds. */
export function TicketAssetIcon({ asset, size = 32 }: { asset: TicketAsset; size?: number }) {
  const { glyph, background } = PICTURES[asset];
  return (
    <View
      aria-hidden
      style={{
        width: size,
        height: size,
        borderRadius: size * 0.3,
        backgroundColor: background,
        alignItems: 'center',
        justifyContent: 'center',
      }}
    >
      <Icon as={glyph} size={Math.round(size * 0.56)} color="#FFFFFF" />
    </View>
  );
}
