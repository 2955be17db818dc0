/*
 * Decides whether the banners appear as nothing, a placeholder, a single card or a pager. The
 * choice rests on their number and the loading flag, while the measured width sets the height they
 * share. The pager needs that width in numbers and waits for the first layout; the other two are
 * drawn at once.
 */
import { useState } from 'react';
import { Box } from '@/ui/toolkit/Box';
import { resolveDiscoverBannerPresentation } from '../../rules/discoverPresentation';
import type { DiscoverBanner } from '../discoverFeed';
import { BannerPager } from './BannerPager';
import { BannerSlide } from './BannerSlide';

/**
 * This minimum holds up to a width of about 371: at 360 the ratio gives about 167, so 172 is used,
 * while a width of 432 gives 200.
 */
const MIN_HEIGHT = 172;
const WIDTH_TO_HEIGHT = 2.16;

interface DiscoverBannerCarouselProps {
  banners: readonly DiscoverBanner[];
  isLoading: boolean;
  onOpen: (banner: DiscoverBanner) => void;
}

/** One banner stands still, several take turns. */
export function DiscoverBannerCarousel(props: DiscoverBannerCarouselProps) {
  const { banners, isLoading, onOpen } = props;
  const [width, setWidth] = useState(0);
  const height = Math.max(MIN_HEIGHT, width / WIDTH_TO_HEIGHT);
  const presentation = resolveDiscoverBannerPresentation(banners.length, isLoading);
  // Undefined for an empty list, which draws the placeholder unless the presentation is hidden.
  const [banner] = banners;
  if (presentation === 'hidden') return null;
  return (
    <Box onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}>
      {!banner ? (
        <Box
          aria-hidden
          className="rounded-[16px] bg-brand-safety-card-surface"
          style={{ height }}
        />
      ) : presentation === 'static' ? (
        <SingleBanner banner={banner} height={height} onOpen={onOpen} />
      ) : width > 0 ? (
        <BannerPager
          // Another size or other banners begin at the first one again.
          key={`${width} ${banners.map(({ code }) => code).join(' ')}`}
          banners={banners}
          width={width}
          height={height}
          onOpen={onOpen}
        />
      ) : null}
    </Box>
  );
}

interface SingleBannerProps {
  banner: DiscoverBanner;
  height: number;
  onOpen: (banner: DiscoverBanner) => void;
}

/** The drawn banner holds texts, which may need more room than a picture. */
function SingleBanner({ banner, height, onOpen }: SingleBannerProps) {
  // A picture fills its frame absolutely and has no height of its own, so it needs a fixed one.
  // The drawn banner gets a minimum and may grow.
  const fitsContent = banner.bundledArtwork === 'marudo-mining';
  return (
    <Box style={fitsContent ? { minHeight: height } : { height }}>
      <BannerSlide banner={banner} fitsContent={fitsContent} onOpen={onOpen} />
    </Box>
  );
}
