/*
 * Draws one tier of the sale as a radio button with its price, description and remaining quota.
 * The card doesn't remember being chosen: the form passes that in and hears of a press through
 * onChoose, which keeps a single tier chosen across the group.
 */
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Pressable } from '@/ui/toolkit/Pressable';
import type { BoxSaleTier } from './boxSale';

interface SaleTierCardProps {
  offer: BoxSaleTier;
  isChosen: boolean;
  disabled: boolean;
  onChoose: () => void;
}

/**
 * Border and padding add up to 15 either way, 2 and 13 when chosen or 1 and 14 when not, so a
 * change to one needs the same change in the other. The tier's name ends two message keys, so a
 * new tier needs both a title and a description.
 */
export function SaleTierCard({ offer, isChosen, disabled, onChoose }: SaleTierCardProps) {
  const t = useT();
  const { primaryBorder, sheetBorder } = useBrandTokens();
  const { tier, unitPrice, remaining, max } = offer;
  return (
    <Pressable
      accessibilityRole="radio"
      aria-checked={isChosen}
      disabled={disabled}
      onPress={onChoose}
      className="min-w-[136px] flex-1 gap-[4px] rounded-[16px] bg-brand-cancel-surface active:opacity-80"
      style={{
        borderColor: isChosen ? primaryBorder : sheetBorder,
        borderWidth: isChosen ? 2 : 1,
        // The thicker border must not move the text.
        padding: isChosen ? 13 : 14,
      }}
    >
      <Text className="text-[15px] font-semibold leading-[20px] text-fg-primary">
        {t(`ticketCheckout.tier${tier}`)}
      </Text>
      <Text className="text-[22px] font-semibold leading-[30px] text-fg-primary">{unitPrice}</Text>
      <Text className="text-[12px] leading-[17px] text-fg-secondary">
        {t('ticketCheckout.usdtPerUnit')}
      </Text>
      <Text className="text-[13px] leading-[18px] text-fg-secondary">
        {t(`ticketCheckout.description${tier}`)}
      </Text>
      <Text className="text-[12px] leading-[17px] text-fg-secondary">
        {t('ticketCheckout.quota', { count: remaining, max })}
      </Text>
    </Pressable>
  );
}
