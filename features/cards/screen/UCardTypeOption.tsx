/*
 * Draws one card offer as a radio tile: its name and mark, its price, and below them the launch
 * quota or a line saying that the card can't be had. It keeps no state of its own: selection and
 * busyness come in as props, and a press goes out through `onPress`. `LaunchQuota` words the quota
 * and `useTileWidth` gives the tile a starting width that follows the reader's text size.
 */
import '@/ui/i18n/messages/ucard';
import '@/ui/i18n/messages/ucardArtwork';
import Circle from 'lucide-react-native/icons/circle';
import CircleCheck from 'lucide-react-native/icons/circle-check';
import { useLanguage, useT } from '@/ui/i18n/t';
import { useFontScale, useFontSizeOffset } from '@/ui/text/fontContexts';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { cn } from '@/ui/toolkit/cn';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import type { UCardCardOffer, UCardLaunchQuota } from '../records/config';

interface UCardTypeOptionProps {
  offer: UCardCardOffer;
  /** Stands after each price: "USDT / USDC". */
  paymentAssets: string;
  selected: boolean;
  /**
   * Blocks the press without fading the tile; only an unavailable offer is drawn at half opacity.
   */
  busy: boolean;
  onPress: () => void;
}

/** One kind of card that can be reserved, or why it can't. */
export function UCardTypeOption(props: UCardTypeOptionProps) {
  const { offer, paymentAssets, selected, busy, onPress } = props;
  const { type, price, originalPrice, available, launchQuota } = offer;
  const t = useT();
  const brand = useBrandTokens();
  const isBlocked = !available || busy;
  // True for a quota whose `remaining` is null or 0. `LaunchQuota` then writes the reason itself,
  // so the general "unavailable" line is left out. An offer with 5 remaining that is unavailable
  // all the same still gets that line.
  const isExplained = launchQuota !== undefined && !launchQuota.remaining;
  // Without a discount the second price line holds a no-break space, hidden from screen readers,
  // so the tile keeps the same height as a discounted one beside it.
  const isDiscounted = price !== originalPrice;
  return (
    <Pressable
      accessibilityRole="radio"
      accessibilityState={{ checked: selected, disabled: isBlocked }}
      disabled={isBlocked}
      onPress={onPress}
      className={cn(
        'grow gap-[8px] rounded-[16px] border bg-brand-action-surface p-[12px] active:scale-[0.98] active:opacity-80',
        !available && 'opacity-50',
      )}
      style={{
        flexBasis: useTileWidth(),
        borderColor: selected ? brand.primaryBorder : brand.sheetBorder,
      }}
    >
      <Box className="flex-row items-center justify-between gap-[8px]">
        <Text isTruncated className="min-w-0 shrink text-[16px] font-semibold text-fg-primary">
          {type === 'physical' ? t('ucard.physical') : t('ucard.virtual')}
        </Text>
        <Icon
          as={selected ? CircleCheck : Circle}
          size="lg"
          className={selected ? 'text-brand-accent' : 'text-fg-muted'}
        />
      </Box>
      <Box>
        <Text
          numberOfLines={1}
          adjustsFontSizeToFit
          className="text-[20px] font-semibold leading-[28px] text-fg-primary"
          style={{ fontVariant: ['tabular-nums'] }}
        >
          {price} <Text className="text-[12px] text-fg-secondary">{paymentAssets}</Text>
        </Text>
        <Text
          numberOfLines={1}
          aria-hidden={!isDiscounted}
          strikeThrough={isDiscounted}
          className="text-[12px] leading-[18px] text-fg-muted"
        >
          {isDiscounted ? `${originalPrice} ${paymentAssets}` : '\u00a0'}
        </Text>
      </Box>
      {launchQuota ? <LaunchQuota {...launchQuota} /> : null}
      {available || isExplained ? null : (
        <Text className="text-[12px] leading-[18px] text-fg-secondary">
          {t('ucard.cardUnavailable')}
        </Text>
      )}
    </Pressable>
  );
}

/**
 * The box is read out as one element, so its label has to carry the whole message: the remaining
 * count, or the text that stands in for it.
 */
function LaunchQuota({ total, remaining }: UCardLaunchQuota) {
  const t = useT();
  const format = new Intl.NumberFormat(useLanguage());
  // The 0 only gives the formatter a number when `remaining` is null; it isn't shown, because both
  // places that use `values.remaining` fall back to `missing` in that case.
  const values = { total: format.format(total), remaining: format.format(remaining ?? 0) };
  // Null means that the count isn't known, 0 that nothing is left. The two need different texts
  // although both are falsy below.
  const missing = remaining === null ? t('ucard.launchQuotaUnavailable') : t('ucard.launchSoldOut');
  return (
    <Box
      accessible
      accessibilityLabel={remaining ? t('ucard.launchQuotaRemaining', values) : missing}
    >
      <Text className="text-[11px] leading-[16px] text-fg-secondary">
        {t('ucard.launchQuotaLabel')}
      </Text>
      <Text className="text-[13px] font-medium leading-[19px] text-fg-primary">
        {remaining ? `${values.remaining} / ${values.total}` : missing}
      </Text>
    </Box>
  );
}

/** Two tiles stand side by side as long as their texts fit. */
function useTileWidth(): number {
  // With offset 0 and scale 1 this is 114, so the tile gets 140. Scale 1.5 makes it 171 and the
  // tile 197; offset 2 at scale 1 makes it 128 and the tile 154.
  const grown = Math.ceil((114 + 7 * useFontSizeOffset()) * useFontScale());
  // Smaller text doesn't narrow the tile: the result never falls below 140.
  return 26 + Math.max(114, grown);
}
