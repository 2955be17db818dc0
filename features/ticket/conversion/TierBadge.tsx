/*
 * Centres a tier's icon on a round ground; half the size as radius makes the square a circle, and
 * the icon takes 0.8 of it, so a size of 36 gives an icon of 28.8.
 */
import { View } from 'react-native';
import { useTicketTheme } from '../shared/useTicketTheme';
import { type TicketAsset, TicketAssetIcon } from '../TicketAssetIcon';

interface TierBadgeProps {
  tier: Extract<TicketAsset, 'T1' | 'T2' | 'T3'>;
  size: number;
}

/** A tier's Ticket on a disc. */
export function TierBadge({ tier, size }: TierBadgeProps) {
  const { softAction } = useTicketTheme();
  return (
    <View
      style={{
        width: size,
        height: size,
        borderRadius: size / 2,
        backgroundColor: softAction,
        alignItems: 'center',
        justifyContent: 'center',
      }}
    >
      <TicketAssetIcon asset={tier} size={size * 0.8} />
    </View>
  );
}
