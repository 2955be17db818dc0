/*
 * Draws three cards side by side, one per tier, from the holdings it is given. The parent builds
 * one `show` function that decides how a count appears, and the cards use it for their quantities,
 * so hidden, empty and unknown read the same in all of them. A tier without a holding still gets
 * its card. Only T1 lists available and frozen counts; T2 and T3 point to the change into T1
 * instead.
 */
import BigNumber from 'bignumber.js';
import { StyleSheet, View } from 'react-native';
import { Numeric } from '@/ui/cards/Numeric';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useTicketTheme } from '../shared/useTicketTheme';
import { TicketAssetIcon } from '../TicketAssetIcon';
import type { TicketHoldings, TicketHoldingTier } from '../ticketHoldings';

/**
 * Fixes the order and number of cards, whatever order the holdings come in.
 */
const TIERS = ['T1', 'T2', 'T3'] as const;

interface TicketAssetHoldingsProps {
  holdings?: TicketHoldings | null;
  hidden: boolean;
  /** There is nothing, rather than nothing known. */
  emptyAccount: boolean;
}

export function TicketAssetHoldings(props: TicketAssetHoldingsProps) {
  const { holdings, hidden, emptyAccount } = props;
  // Hiding wins over all else, then a given count, even '0'. A missing count reads '0' for an
  // empty account and a dash for an unknown one.
  const show = (count?: string | null) => (hidden ? '••' : (count ?? (emptyAccount ? '0' : '—')));
  return (
    <View style={styles.row}>
      {TIERS.map((tier) => (
        <TierCard
          key={tier}
          tier={tier}
          holding={holdings?.tiers.find((held) => held.tier === tier)}
          show={show}
        />
      ))}
    </View>
  );
}

interface TierCardProps {
  tier: (typeof TIERS)[number];
  holding?: TicketHoldingTier;
  show: (count?: string | null) => string;
}

function TierCard({ tier, holding, show }: TierCardProps) {
  const t = useT();
  const { inset, border, primary, secondary, positive } = useTicketTheme();
  // Turns a fraction into a percentage: '0.015' becomes '1.5'. BigNumber avoids binary float
  // noise, and `toFixed()` without places neither rounds nor uses an exponent. The rate stays
  // visible while counts are hidden.
  const rate = holding ? BigNumber(holding.baseDailyRate).times(100).toFixed() : '—';
  const isTradable = tier === 'T1';
  return (
    <View style={[styles.card, { backgroundColor: inset }]}>
      <TicketAssetIcon asset={tier} size={64} />
      <Numeric
        text={`×${show(holding?.heldQuantity)}`}
        weight="semibold"
        className="absolute right-[6px] top-[4px] text-xs"
        style={{ color: primary }}
      />
      <Text size="sm" className="font-semibold" style={{ color: primary }}>
        {tier}
      </Text>
      <Text style={[styles.detail, { color: positive }]}>
        {t('ticketAssets.dailyRate', { rate })}
      </Text>
      <View style={[styles.divider, { backgroundColor: border }]} />
      <Text style={[styles.detail, { color: secondary }]}>
        {t(isTradable ? 'ticketAssets.tradable' : 'ticketAssets.changeRequired')}
      </Text>
      <Text size="xs" className="text-center font-semibold" style={{ color: primary }}>
        {isTradable ? show(holding?.availableQuantity) : t('ticketAssets.toT1')}
      </Text>
      {isTradable ? (
        <Text style={[styles.detail, { color: secondary }]}>
          {t('ticketAssets.frozenCount', { count: show(holding?.frozenQuantity) })}
        </Text>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 8 },
  card: { flex: 1, minWidth: 0, alignItems: 'center', gap: 4, padding: 8, borderRadius: 14 },
  detail: { fontSize: 11, lineHeight: 16, textAlign: 'center' },
  divider: { alignSelf: 'stretch', height: StyleSheet.hairlineWidth },
});
