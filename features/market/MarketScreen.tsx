/*
 * Draws the market page as one scrolling column: a heading, the tabs and the token sections of the
 * selected tab. The controller hook holds the tab and the stars, and the components below get
 * plain values and callbacks. A press on a star goes up through its section to the hook, whose new
 * state comes back down as other sections and another set of ids.
 */
import '@/ui/i18n/messages/market';
import Search from 'lucide-react-native/icons/search';
import { ScrollView } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useT } from '@/ui/i18n/t';
import { EmptyFollowing } from '@/ui/placeholder/EmptyFollowing';
import { getSystemBottomInset } from '@/ui/sheet/bottomInsets';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import { MarketSection } from './overview/MarketSection';
import { MarketSegmentedTabs } from './overview/MarketSegmentedTabs';
import { useMarketController } from './overview/useMarketController';

/**
 * Added to the system's bottom inset, so that the last cards can be scrolled clear of it.
 */
const PADDING_BOTTOM = 24;

export function MarketScreen() {
  const t = useT();
  const insets = useSafeAreaInsets();
  // Called once for the whole page: a second call elsewhere would keep a tab and stars of its own.
  const market = useMarketController();
  // Only the followed tab can end up without sections. The placeholder then takes their place,
  // while the tabs stay and offer the way back.
  return (
    <ScrollView
      className="flex-1 bg-background-0"
      contentContainerClassName="grow gap-6 px-[16px] pt-[12px]"
      contentContainerStyle={{
        paddingBottom: getSystemBottomInset(insets.bottom) + PADDING_BOTTOM,
      }}
    >
      <Box className="min-h-[48px] flex-row items-center justify-between">
        <Box className="min-w-0 flex-1 pr-[12px]">
          <Text size="xs" className="font-semibold uppercase text-fg-muted">
            {t('market.title')}
          </Text>
          <Text size="2xl" accessibilityRole="header" className="font-bold">
            {t('market.marketOverview')}
          </Text>
        </Box>
        <Box className="h-[40px] w-[40px] items-center justify-center rounded-full bg-brand-action-surface">
          <Icon as={Search} size={19} className="text-fg-secondary" />
        </Box>
      </Box>
      <MarketSegmentedTabs selectedTab={market.selectedTab} onChange={market.setSelectedTab} />
      {market.visibleSections.map(({ id, titleKey, tokens }) => (
        <MarketSection
          key={id}
          titleKey={titleKey}
          tokens={tokens}
          favoriteIds={market.favoriteIdSet}
          onToggleFavorite={market.toggleFavorite}
        />
      ))}
      {market.visibleSections.length === 0 ? (
        <EmptyFollowing text={t('market.noFollowedTokens')} className="pt-[64px]" />
      ) : null}
    </ScrollView>
  );
}
