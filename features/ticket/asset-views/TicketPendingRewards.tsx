import { StyleSheet, View } from 'react-native';
import { Numeric } from '@/ui/cards/Numeric';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useTicketTheme } from '../shared/useTicketTheme';
import { useTicketAssetSummary } from '../useTicketAssetSummary';
import { formatTicketPoints } from '../yield/formatTicketPoints';
import type { AssetPage } from './useAssetPage';

/** What the Tickets have earned, in all and yesterday. */
export function TicketPendingRewards({ page }: { page: AssetPage }) {
  const t = useT();
  const { border, primary, secondary, positive } = useTicketTheme();
  const { data, isError } = useTicketAssetSummary(page.funds);
  const summary = isError ? undefined : data;
  const show = (points?: string) =>
    page.hidden ? '••••' : formatTicketPoints(page.isEmpty ? '0' : points);
  return (
    <View style={styles.panel}>
      <View style={styles.row}>
        <Total
          amount={show(summary?.ticketYieldCreditedPTS)}
          color={primary}
          label={t('ticketAssets.ticketYieldCreditedPTS')}
        />
        <View style={[styles.divider, { backgroundColor: border }]} />
        <Total
          amount={show(summary?.ticketYieldYesterdayPTS)}
          color={positive}
          label={t('ticketAssets.ticketYieldYesterdayPTS')}
        />
      </View>
      <Text size="xs" className="text-center" style={{ color: secondary }}>
        {t('ticketYield.actualCreditsOnly')}
      </Text>
    </View>
  );
}

function Total({ amount, color, label }: { amount: string; color: string; label: string }) {
  const { secondary } = useTicketTheme();
  return (
    <View style={styles.total}>
      <Numeric
        numberOfLines={1}
        adjustsFontSizeToFit
        text={amount}
        weight="bold"
        className="text-lg"
        style={{ color }}
      />
      <Text size="xs" className="text-center" style={{ color: secondary }}>
        {label}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  panel: { gap: 10 },
  row: { flexDirection: 'row', gap: 12 },
  total: { flex: 1, minWidth: 0, alignItems: 'center', gap: 2 },
  divider: { width: StyleSheet.hairlineWidth },
});
