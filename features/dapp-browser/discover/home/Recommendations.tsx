import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Pressable } from '@/ui/toolkit/Pressable';
import { resolveDiscoverRecommendationPresentation } from '../../rules/discoverPresentation';
import type { DiscoverRecommendation } from '../discoverFeed';
import { DappIcon } from '../icons/DappIcon';
import { DiscoverRecommendationSkeleton } from './DiscoverRecommendationSkeleton';
import {
  DAPP_ICON_SIZE,
  RECOMMENDATION_CARD_CLASS,
  RECOMMENDATION_ROW_CLASS,
} from './recommendationLayout';

interface RecommendationsProps {
  dapps: readonly DiscoverRecommendation[];
  isLoading: boolean;
  onOpen: (dapp: DiscoverRecommendation) => void;
}

export function Recommendations({ dapps, isLoading, onOpen }: RecommendationsProps) {
  const t = useT();
  const presentation = resolveDiscoverRecommendationPresentation(dapps.length, isLoading);
  if (presentation === 'loading') return <DiscoverRecommendationSkeleton />;
  if (presentation === 'empty') {
    return (
      <Text className="py-[24px] text-center text-base text-fg-muted">{t('discover.empty')}</Text>
    );
  }
  return (
    <Box className={RECOMMENDATION_CARD_CLASS}>
      {dapps.map((dapp) => (
        <Pressable
          key={`${dapp.code} ${dapp.launchUrl}`}
          accessibilityLabel={dapp.name}
          onPress={() => onOpen(dapp)}
          className={`${RECOMMENDATION_ROW_CLASS} active:opacity-70`}
        >
          <DappIcon dapp={dapp} size={DAPP_ICON_SIZE} />
          <Box className="min-w-0 flex-1">
            <Text numberOfLines={1} className="text-base font-medium text-fg-primary">
              {dapp.name}
            </Text>
            {dapp.description ? (
              <Text numberOfLines={1} className="text-xs text-fg-secondary">
                {dapp.description}
              </Text>
            ) : null}
          </Box>
        </Pressable>
      ))}
    </Box>
  );
}
