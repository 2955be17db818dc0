/*
 * Draws one banner as a pressable card, with either the app's own artwork or a picture loaded from
 * its URL. The press is taken here for both kinds and hands the whole banner to `onOpen`.
 */
import { Image } from 'expo-image';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { Box } from '@/ui/toolkit/Box';
import { Pressable } from '@/ui/toolkit/Pressable';
import type { DiscoverBanner } from '../discoverFeed';
import { MarudoMiningBanner } from './MarudoMiningBanner';

interface BannerSlideProps {
  banner: DiscoverBanner;
  /** Grows with its text, in place of filling its frame. */
  fitsContent?: boolean;
  onOpen: (banner: DiscoverBanner) => void;
}

/**
 * A title of only spaces is trimmed to nothing and falls back to the general label, so the card
 * has a name for screen readers.
 */
export function BannerSlide({ banner, fitsContent = false, onOpen }: BannerSlideProps) {
  const t = useT();
  return (
    <Pressable
      accessibilityLabel={banner.title?.trim() || t('discover.openBanner')}
      onPress={() => onOpen(banner)}
      className="grow overflow-hidden rounded-[16px] active:opacity-90"
      style={fitsContent ? null : styles.filling}
    >
      {banner.bundledArtwork === 'marudo-mining' ? (
        <MarudoMiningBanner banner={banner} />
      ) : (
        <BannerPicture key={banner.imageUrl} uri={banner.imageUrl} />
      )}
    </Pressable>
  );
}

/** Covered until there is something to see, or nothing to wait for. */
function BannerPicture({ uri }: { uri: string }) {
  // `BannerSlide` keys the picture by its URL, so a new URL mounts it afresh and the cover
  // returns.
  const [isWaiting, setIsWaiting] = useState(true);
  return (
    <>
      <Image
        source={{ uri }}
        cachePolicy="memory-disk"
        contentFit="cover"
        transition={0}
        onDisplay={() => setIsWaiting(false)}
        onError={() => setIsWaiting(false)}
        style={StyleSheet.absoluteFill}
      />
      {isWaiting ? (
        <Box style={StyleSheet.absoluteFill} className="bg-brand-safety-card-surface" />
      ) : null}
    </>
  );
}

/**
 * Left out with `fitsContent`, where the frame sets just a minimum height and the text must be
 * able to stretch the card.
 */
const styles = StyleSheet.create({ filling: { height: '100%' } });
