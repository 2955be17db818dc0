/*
 * Draws one titled group of token cards. It keeps no state: the starred ids and the callback come
 * from the screen, and each card gets its own yes or no from them.
 */
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { MarketTokenCard } from './MarketTokenCard';
import type { MarketSectionData } from './marketSections';

interface MarketSectionProps extends Pick<MarketSectionData, 'titleKey' | 'tokens'> {
  favoriteIds: ReadonlySet<string>;
  onToggleFavorite: (id: string) => void;
}

export function MarketSection(props: MarketSectionProps) {
  const { titleKey, tokens, favoriteIds, onToggleFavorite } = props;
  const t = useT();
  // Cards are 48% wide, so two fit in a row and the rest becomes the gap; a third one starts the
  // next row at the left.
  return (
    <Box className="gap-3">
      <Text size="sm" accessibilityRole="header" className="font-bold">
        {t(titleKey)}
      </Text>
      <Box className="flex-row flex-wrap justify-between gap-y-3">
        {tokens.map((token) => (
          <MarketTokenCard
            key={token.id}
            token={token}
            isFavorite={favoriteIds.has(token.id)}
            onToggleFavorite={onToggleFavorite}
          />
        ))}
      </Box>
    </Box>
  );
}
