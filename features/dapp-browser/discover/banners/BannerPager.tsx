/*
 * Shows several banners as a looping carousel that turns by itself, with a row of dots below. The
 * carousel reports each page it settles on to `active`, which is what moves the dots. That index
 * isn't reset when the banners change, so the parent has to remount the pager for another set.
 */
import { useState } from 'react';
import { Carousel, type CarouselPanGesture } from 'react-native-reanimated-carousel';
import { useT } from '@/ui/i18n/t';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import type { DiscoverBanner } from '../discoverFeed';
import { BannerSlide } from './BannerSlide';
import { marudoMiningBannerColors } from './marudoMiningBannerColors';

/**
 * The wait between turns; the movement itself takes the 500 ms of `TURN`.
 */
const AUTOPLAY_MS = 6000;
const TURN = { type: 'timing', duration: 500 } as const;

interface BannerPagerProps {
  banners: readonly DiscoverBanner[];
  width: number;
  height: number;
  onOpen: (banner: DiscoverBanner) => void;
}

export function BannerPager({ banners, width, height, onOpen }: BannerPagerProps) {
  const [active, setActive] = useState(0);
  return (
    <Box className="gap-[8px]">
      <Carousel
        data={[...banners]}
        keyExtractor={({ code }) => code}
        renderItem={({ item }) => <BannerSlide banner={item} onOpen={onOpen} />}
        style={{ width, height }}
        loop
        autoplay
        autoplayInterval={AUTOPLAY_MS}
        snapMode="page"
        renderWindowSize={3}
        animation={TURN}
        onConfigurePanGesture={leaveScrollingToPage}
        onSnapToItem={setActive}
      />
      <Dots banners={banners} active={active} />
    </Box>
  );
}

/**
 * Read out as one element that counts from 1: with `active` 0 and three banners it passes current
 * 1 and total 3.
 */
function Dots({ banners, active }: { banners: readonly DiscoverBanner[]; active: number }) {
  const t = useT();
  const { accentHighlight } = useBrandTokens();
  const { muted } = useTextTokens();
  // An index without a banner gives undefined here and falls back to the theme's accent.
  const isDrawn = banners[active]?.bundledArtwork === 'marudo-mining';
  const accent = isDrawn ? marudoMiningBannerColors.accent : accentHighlight;
  return (
    <Box
      accessible
      accessibilityLabel={t('discover.bannerPosition', {
        current: active + 1,
        total: banners.length,
      })}
      className="flex-row justify-center gap-[6px]"
    >
      {banners.map(({ code }, index) => (
        <Box
          key={code}
          className="h-[6px] w-[6px] rounded-full"
          style={{ backgroundColor: index === active ? accent : muted }}
        />
      ))}
    </Box>
  );
}

/**
 * A drag turns the page after 20 points sideways and is given up after 16 points up or down. One
 * that has gone 5 across and 18 down is thus left to the page's scrolling.
 */
function leaveScrollingToPage(gesture: CarouselPanGesture): void {
  gesture.activeOffsetX([-20, 20]).failOffsetY([-16, 16]);
}
