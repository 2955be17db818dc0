/*
 * Shows the icon of a site from its address, over a letter or globe that is drawn first and so
 * lies beneath. One known site gets a bundled drawing instead, whatever address its icon has. A
 * picture that fails to load is reported by its address to the shared image cache, from which the
 * hook takes the source.
 */
import { Image } from 'expo-image';
import Globe from 'lucide-react-native/icons/globe';
import { StyleSheet, View } from 'react-native';
import { TESSAMUND_SITES } from '@/config/deployment';
import { parseUrl } from '@/config/parseUrl';
import { markImageUriFailed } from '@/ui/icons/cachedImages';
import { useCachedImage } from '@/ui/icons/useCachedImage';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Icon } from '@/ui/toolkit/Icon';
import { DappPicture, dappTileRadius } from './DappPicture';
import { TESSAMUND_DRAWING } from './dappPictures';

interface RemoteDappIconProps {
  uri?: string;
  size: number;
  /** Stands in for the picture; without one a globe does. */
  fallbackLabel?: string;
  siteUrl?: string;
}

/** A site's own icon. The letter or globe under it shows until it loads, and wherever it is clear. */
export function RemoteDappIcon({ uri, size, fallbackLabel, siteUrl = '' }: RemoteDappIconProps) {
  const { optionRecommendedSurface, accentHighlight } = useBrandTokens();
  // Called before the early return below, since React needs the same hooks in the same order on
  // each render.
  const source = useCachedImage(uri);
  // Origins are compared, so any path of that site gets the drawing, but a subdomain does not.
  if (parseUrl(siteUrl)?.origin === TESSAMUND_SITES[0]?.origin) {
    return <DappPicture drawing={TESSAMUND_DRAWING} size={size} />;
  }
  // The letter scales with the tile: a size of 31 gives a font of 15 on a line of 18, and 48 gives
  // 23 on 28.
  return (
    <View
      aria-hidden
      style={[
        styles.tile,
        {
          width: size,
          height: size,
          borderRadius: dappTileRadius(size),
          backgroundColor: optionRecommendedSurface,
        },
      ]}
    >
      {fallbackLabel ? (
        <Text
          className="font-semibold"
          style={{
            color: accentHighlight,
            fontSize: Math.round(size * 0.48),
            lineHeight: Math.round(size * 0.58),
          }}
        >
          {fallbackLabel}
        </Text>
      ) : (
        <Icon as={Globe} className="text-fg-secondary" />
      )}
      {source ? (
        <Image
          source={source}
          cachePolicy="memory-disk"
          contentFit="contain"
          transition={0}
          recyclingKey={source.uri}
          onError={() => markImageUriFailed(source.uri)}
          style={StyleSheet.absoluteFill}
        />
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  tile: { overflow: 'hidden', alignItems: 'center', justifyContent: 'center' },
});
