/*
 * Chooses the picture for a token. A network's own coin is shown as the network's icon; other
 * tokens get a built-in mark if there is one, or else a picture from the web. While that loads, or
 * when no address works, letters fill the disc. A network icon and a testnet badge may be laid
 * over the result.
 */
import { Image } from 'expo-image';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Network } from '@/config/network';
import { isNativeTokenAddress, normalizeTokenContractAddress } from '@/wallet/format/tokenAddress';
import { Text } from '../text/Text';
import { Box } from '../toolkit/Box';
import { DISC_EDGE, MarkDisc } from './MarkDisc';
import { NetworkIcon } from './NetworkIcon';
import { NetworkTestnetBadge } from './NetworkTestnetBadge';
import { isTestnetNetwork } from './networkMarks';
import { buildTokenIconUrl } from './tokenIconUrl';
import { getTokenMark } from './tokenMarks';

/**
 * Part of the token's size that the corner icon takes: 36 gives about 13.75.
 */
const NETWORK_ICON_SHARE = 0.382;

interface TokenIconProps {
  network?: Network;
  /** The contract, or the marker of a network's own coin. */
  address?: string | null;
  size?: number;
  /**
   * Has no effect without a network, nor for a network's own coin, whose picture is the network's
   * icon already.
   */
  showNetworkIcon?: boolean;
  /** A vetted picture, tried before the icon service's. */
  alternateUri?: string;
  /** Stands in where there is no picture. */
  fallbackLabel?: string;
  showTestnetBadge?: boolean;
  className?: string;
}

export function TokenIcon(props: TokenIconProps) {
  const { network, size = 36, showNetworkIcon = false, showTestnetBadge = true } = props;
  // Normalized once here, because the test for the own coin, the mark, the icon address and the
  // key below all work from this form.
  const address = normalizeTokenContractAddress(props.address);
  if (network && isNativeTokenAddress(address)) {
    return (
      <NetworkIcon
        network={network}
        size={size}
        showTestnetBadge={showTestnetBadge}
        className={props.className}
      />
    );
  }
  // A mark wins over any remote picture, `alternateUri` included, so nothing is loaded for such a
  // token.
  const mark = getTokenMark(address, network);
  // This outer view doesn't clip; the discs inside clip themselves. That lets the testnet badge
  // stand out over the corner.
  return (
    <View className={props.className} style={{ width: size, height: size }}>
      {mark ? (
        <MarkDisc mark={mark} size={size} />
      ) : (
        <RemoteIcon
          // A new token starts with a fresh memory of what could not be loaded.
          key={`${network}:${address}`}
          uris={[props.alternateUri, buildTokenIconUrl(network, address)]}
          size={size}
          label={props.fallbackLabel || 'T'}
        />
      )}
      {showNetworkIcon && network ? (
        <View style={styles.network}>
          <NetworkIcon
            network={network}
            size={size * NETWORK_ICON_SHARE}
            showTestnetBadge={false}
          />
        </View>
      ) : null}
      {showTestnetBadge && isTestnetNetwork(network) ? <NetworkTestnetBadge size={size} /> : null}
    </View>
  );
}

interface RemoteIconProps {
  /** In the order in which they are tried. */
  uris: readonly (string | undefined)[];
  /**
   * Sets the letters too, at 0.45 of the size and no more than 20: 36 gives 16, and from 44 on it
   * stays at 20.
   */
  size: number;
  label: string;
}

/** The first picture that loads, over the letters that show until then. */
function RemoteIcon({ uris, size, label }: RemoteIconProps) {
  // Addresses that failed are kept for as long as this token is shown, so a redraw doesn't go back
  // to one of them.
  const [failed, setFailed] = useState<readonly string[]>([]);
  // Holds the address that loaded, not a plain yes or no. When `uri` changes, the two no longer
  // match and the letters return until the new picture is there.
  const [loaded, setLoaded] = useState('');
  // With addresses A and B, A is tried first. Its error puts it in `failed` and the next render
  // finds B; if B fails as well, nothing is found and the letters stay. Absent entries are
  // skipped.
  const uri = uris.find((candidate) => candidate && !failed.includes(candidate));
  return (
    <View style={[styles.disc, { width: size, height: size, borderRadius: size / 2 }]}>
      {uri && loaded === uri ? null : (
        <Box
          aria-hidden
          className="h-full w-full items-center justify-center bg-brand-action-surface"
        >
          <Text
            allowFontScaling={false}
            numberOfLines={1}
            className="font-medium text-fg-muted"
            style={{ fontSize: Math.min(20, Math.round(size * 0.45)) }}
          >
            {label}
          </Text>
        </Box>
      )}
      {uri ? (
        <Image
          key={uri}
          source={{ uri }}
          cachePolicy="memory-disk"
          contentFit="cover"
          style={StyleSheet.absoluteFill}
          onLoad={() => setLoaded(uri)}
          onError={() => setFailed((known) => [...known, uri])}
        />
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  disc: { overflow: 'hidden', ...DISC_EDGE },
  network: { position: 'absolute', right: 0, bottom: 0 },
});
