/*
 * Draws one token as a card: a star in the corner, the first letter of the symbol, the category, a
 * short description, and the price with its change. The price and the change arrive as finished
 * text and are shown as they are. The star reports the token's id to the owner of the favorites
 * and shows whatever comes back as isFavorite.
 */
import Star from 'lucide-react-native/icons/star';
import { Card } from '@/ui/cards/Card';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { cn } from '@/ui/toolkit/cn';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import type { MarketToken } from './marketSections';

interface MarketTokenCardProps {
  token: MarketToken;
  isFavorite: boolean;
  onToggleFavorite: (id: string) => void;
}

export function MarketTokenCard({ token, isFavorite, onToggleFavorite }: MarketTokenCardProps) {
  const t = useT();
  // The colour follows this field and not the sign in the text: '-1.80%' turns red only because
  // its entry also says 'down'.
  const isUp = token.changeDirection === 'up';
  // The star is placed absolutely, so it takes no room in the column. Its 24 px box grows by a
  // hitSlop of 12 on each side to a target of 48 px. The circle with the letter is hidden from
  // screen readers, since the symbol follows as text.
  return (
    <Card
      variant="filled"
      testID={`market-${token.id}`}
      className="min-h-[184px] w-[48%] gap-2 bg-brand-safety-card-surface p-3"
    >
      <Pressable
        accessibilityLabel={t(isFavorite ? 'market.removeFromFavorites' : 'market.addToFavorites')}
        aria-selected={isFavorite}
        hitSlop={12}
        onPress={() => onToggleFavorite(token.id)}
        className="absolute top-3 right-3 z-10 h-[24px] w-[24px] items-center justify-center"
      >
        <Icon as={Star} size="sm" className={isFavorite ? 'text-warning-500' : 'text-fg-muted'} />
      </Pressable>
      <Box
        aria-hidden
        className="h-[48px] w-[48px] items-center justify-center rounded-full bg-background-0"
      >
        <Text size="lg" className="font-bold">
          {token.symbol.slice(0, 1)}
        </Text>
      </Box>
      <Box className="flex-row flex-wrap items-center gap-1">
        <Text numberOfLines={1} className="font-bold">
          {token.symbol}
        </Text>
        <Text
          numberOfLines={1}
          className="rounded-full bg-background-0 px-2 py-0.5 text-[10px] font-semibold text-fg-secondary"
        >
          {t(token.categoryKey)}
        </Text>
      </Box>
      <Text size="xs" numberOfLines={2} className="text-fg-muted">
        {t(token.descriptionKey)}
      </Text>
      <Box className="mt-auto items-start gap-1">
        <Text className="font-bold">{token.price}</Text>
        <Text
          size="xs"
          className={cn(
            'rounded-full px-2 py-0.5 font-semibold',
            isUp ? 'bg-success-500/15 text-success-500' : 'bg-error-500/15 text-error-500',
          )}
        >
          {token.changePercent}
        </Text>
      </Box>
    </Card>
  );
}
