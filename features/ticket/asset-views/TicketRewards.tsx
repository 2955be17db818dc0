import { router } from 'expo-router';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import { StyleSheet, View } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { useTicketTheme } from '../shared/useTicketTheme';
import { AssetCard } from './AssetCard';
import { DailyVideo } from './DailyVideo';
import { TicketAssetHoldings } from './TicketAssetHoldings';
import { TicketPendingRewards } from './TicketPendingRewards';
import type { AssetPage } from './useAssetPage';

/** What each tier earns, what the user has to do for it, and what came of it. */
export function TicketRewards({ page }: { page: AssetPage }) {
  return (
    <AssetCard>
      <RewardsHeading />
      <TicketAssetHoldings
        holdings={page.balances?.holdings}
        hidden={page.hidden}
        emptyAccount={page.isEmpty}
      />
      <DailyVideo page={page} />
      <TicketPendingRewards page={page} />
    </AssetCard>
  );
}

function RewardsHeading() {
  const t = useT();
  const { primary, secondary, accent } = useTicketTheme();
  return (
    <View style={styles.heading}>
      <View style={styles.texts}>
        <Text accessibilityRole="header" style={[styles.title, { color: primary }]}>
          {t('ticketAssets.yieldTitle')}
        </Text>
        <Text size="xs" style={{ color: secondary }}>
          {t('ticketAssets.yieldDescription')}
        </Text>
      </View>
      <Pressable
        hitSlop={10}
        onPress={() => router.push('/ticket/yield-history')}
        className="flex-row items-center active:opacity-80"
      >
        <Text size="sm" style={{ color: accent }}>
          {t('ticketAssets.yieldDetails')}
        </Text>
        <Icon as={ChevronRight} size="sm" color={accent} />
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  heading: { flexDirection: 'row', gap: 12 },
  texts: { flex: 1, gap: 2 },
  title: { fontSize: 16, lineHeight: 22, fontWeight: '600' },
});
