/*
 * Looks up the bundled picture of an asset and fits it into a square of the requested size. The
 * table of pictures also defines which asset names are accepted, so adding an entry is enough to
 * allow a new name.
 */
import { Image } from 'expo-image';
import { View } from 'react-native';

interface AssetPicture {
  plain: number;
  badge?: number;
  /** Height by width; 1 when absent. */
  ratio?: number;
}

/**
 * At the default size of 32 such a picture is 21.25 high, and the square around it keeps it
 * centred.
 */
const TIER_RATIO = 170 / 256;

/**
 * The paths are written out in full because the bundler must find them without running the code.
 * Using satisfies checks each entry yet keeps the exact keys, from which the asset type is made.
 */
const PICTURES = {
  ticket: {
    plain: require('@/assets/images/ticket/ticket.png'),
    badge: require('@/assets/images/ticket/badge-ticket.png'),
  },
  pts: {
    plain: require('@/assets/images/ticket/pts.png'),
    badge: require('@/assets/images/ticket/badge-pts.png'),
  },
  cash: {
    plain: require('@/assets/images/ticket/cash.png'),
    badge: require('@/assets/images/ticket/badge-cash.png'),
  },
  package: {
    plain: require('@/assets/images/ticket/package.png'),
    badge: require('@/assets/images/ticket/badge-package.png'),
  },
  box: {
    plain: require('@/assets/images/ticket/box.png'),
    badge: require('@/assets/images/ticket/badge-box.png'),
  },
  T1: { plain: require('@/assets/images/ticket/t1.webp'), ratio: TIER_RATIO },
  T2: { plain: require('@/assets/images/ticket/t2.webp'), ratio: TIER_RATIO },
  T3: { plain: require('@/assets/images/ticket/t3.webp'), ratio: TIER_RATIO },
  rwa: { plain: require('@/assets/images/tokens/PAXG.png') },
  usdt: { plain: require('@/assets/images/tokens/USDT.png') },
} satisfies Record<string, AssetPicture>;

export type TicketAsset = keyof typeof PICTURES;

interface TicketAssetIconProps {
  asset: TicketAsset;
  size?: number;
  /** On a disc, where the asset has such a picture. */
  badge?: boolean;
}

/** The picture of what the Ticket platform holds, centred in a square. */
export function TicketAssetIcon({ asset, size = 32, badge = false }: TicketAssetIconProps) {
  // The wider type lets badge and ratio be read on entries that lack them; a missing badge falls
  // back to the plain picture.
  const picture: AssetPicture = PICTURES[asset];
  return (
    <View aria-hidden style={{ width: size, height: size, justifyContent: 'center' }}>
      <Image
        source={(badge && picture.badge) || picture.plain}
        contentFit="contain"
        style={{ width: size, height: size * (picture.ratio ?? 1) }}
      />
    </View>
  );
}
