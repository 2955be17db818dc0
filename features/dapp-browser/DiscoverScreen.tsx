import '@/ui/i18n/messages/discover';
import { ScrollView } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Network } from '@/config/network';
import { UCardEntry } from '@/features/cards/UCardEntry';
import { getFloatingTabBarContentInset } from '@/frame/tabs/floatingTabBarInset';
import { useT } from '@/ui/i18n/t';
import { FontScaleContext, FontWeightContext } from '@/ui/text/fontContexts';
import { Box } from '@/ui/toolkit/Box';
import { useSelectedAccount } from '@/wallet/session/useSelectedAccount';
import { DiscoverBannerCarousel } from './discover/banners/DiscoverBannerCarousel';
import { AddressField } from './discover/home/AddressField';
import { RecentDapps } from './discover/home/RecentDapps';
import { Recommendations } from './discover/home/Recommendations';
import { Section } from './discover/home/Section';
import { useDappOpenings } from './discover/home/useDappOpenings';
import { useDiscovery } from './discover/home/useDiscovery';
import { useShownRecentDapps } from './discover/home/useShownRecentDapps';
import { DappIntroductionSheet } from './discover/introduction/DappIntroductionSheet';

/**
 * The tab of the dapps. Its texts keep their size and weight, whatever the user's preferences; for
 * that, each names its size in its classes.
 */
export function DiscoverScreen() {
  return (
    <FontScaleContext value={1}>
      <FontWeightContext value="standard">
        <DiscoverPage />
      </FontWeightContext>
    </FontScaleContext>
  );
}

function DiscoverPage() {
  const t = useT();
  const { top, bottom } = useSafeAreaInsets();
  // The mining service has nothing on the test network.
  const hidesMarudo = useSelectedAccount().selectedNetwork === Network.BSC_TESTNET;
  const { banners, recommendations, isLoading } = useDiscovery(hidesMarudo);
  const recentDapps = useShownRecentDapps(hidesMarudo);
  const openings = useDappOpenings(hidesMarudo);
  return (
    <Box className="flex-1 bg-brand-page-bg">
      <ScrollView
        bounces={false}
        overScrollMode="never"
        showsVerticalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={{
          gap: 16,
          paddingHorizontal: 16,
          paddingTop: top + 12,
          paddingBottom: getFloatingTabBarContentInset(bottom),
        }}
      >
        <AddressField onSubmit={openings.openTyped} />
        <UCardEntry />
        <DiscoverBannerCarousel
          banners={banners}
          isLoading={isLoading}
          onOpen={openings.openBanner}
        />
        <Section title={t('discover.recommended')}>
          <Recommendations
            dapps={recommendations}
            isLoading={isLoading}
            onOpen={openings.openRecommendation}
          />
        </Section>
        {recentDapps.length > 0 ? (
          <Section title={t('dapp.tag.recent')}>
            <RecentDapps dapps={recentDapps} onOpen={openings.openRecent} />
          </Section>
        ) : null}
      </ScrollView>
      <DappIntroductionSheet
        dapp={openings.introduced}
        onClose={openings.closeIntroduction}
        onOpenDapp={openings.openIntroduced}
      />
    </Box>
  );
}
