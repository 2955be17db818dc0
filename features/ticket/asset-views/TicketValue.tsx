import BigNumber from 'bignumber.js';
import { StyleSheet, View } from 'react-native';
import { Numeric } from '@/ui/cards/Numeric';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useTicketTheme } from '../shared/useTicketTheme';
import { AssetCard } from './AssetCard';
import type { AssetPage } from './useAssetPage';

/** How many Tickets there are, and what they would bring at the last price. */
export function TicketValue({ page }: { page: AssetPage }) {
  const { market, balances, isEmpty, hidden } = page;
  const t = useT();
  const quantity = isEmpty ? '0' : balances?.holdings?.revealedQuantity;
  const price = market.data?.quote?.lastPrice;
  const value = isEmpty ? '0.00' : estimate(quantity, price);
  return (
    <AssetCard style={styles.card}>
      <Figure
        label={t('ticketAssets.estimatedMarketValue')}
        value={hidden ? '••••' : (value ?? '—')}
        unit="USDT"
        detail={t('ticketAssets.lastPrice', { price: price ?? '—' })}
      />
      <Figure
        label={t('ticketAssets.holdingQuantity')}
        value={hidden ? '••' : (quantity ?? '—')}
        unit={t('ticketAssets.ticketUnit')}
      />
    </AssetCard>
  );
}

function estimate(quantity?: string, price?: string | null): string | null {
  if (!quantity || !price) return null;
  return BigNumber(quantity).times(price).toFixed(2, BigNumber.ROUND_HALF_UP);
}

interface FigureProps {
  label: string;
  value: string;
  unit: string;
  detail?: string;
}

function Figure({ label, value, unit, detail }: FigureProps) {
  const { primary, secondary } = useTicketTheme();
  return (
    <View style={styles.figure}>
      <Text size="xs" style={{ color: secondary }}>
        {label}
      </Text>
      <View style={styles.amount}>
        <Numeric text={value} weight="bold" className="text-2xl" style={{ color: primary }} />
        <Text size="xs" style={{ color: secondary }}>
          {unit}
        </Text>
      </View>
      {detail ? (
        <Text size="xs" style={{ color: secondary }}>
          {detail}
        </Text>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  card: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between' },
  figure: { gap: 4 },
  amount: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', columnGap: 4 },
});
