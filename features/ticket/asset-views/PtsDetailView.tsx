/*
 * Builds the points page from the shared frame: balance, two shortcuts and the movement list with
 * yesterday's credit beside its title. Balance and movements read one page object, while
 * `Yesterday` asks for its own summary on the same funds. It mounts only when `AssetMovements`
 * renders its heading, which does not happen without a session unless the account is empty. Hiding
 * masks the figures in all three places.
 */
import { router } from 'expo-router';
import Zap from 'lucide-react-native/icons/zap';
import { View } from 'react-native';
import type { TicketFundsController } from '@/payments/funds/ticketFunds';
import { Numeric } from '@/ui/cards/Numeric';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useTicketTheme } from '../shared/useTicketTheme';
import { TicketAssetActions } from '../TicketAssetActions';
import { TicketAssetIcon } from '../TicketAssetIcon';
import { useTicketAssetSummary } from '../useTicketAssetSummary';
import { formatTicketPoints } from '../yield/formatTicketPoints';
import { AssetCard } from './AssetCard';
import { AssetMovements } from './AssetMovements';
import { ASSET_SIDE_GAP, AssetPageFrame } from './AssetPageFrame';
import { TicketAssetBalance } from './TicketAssetBalance';
import { TicketPageHeader } from './TicketPageHeader';
import { type AssetPage, useAssetPage } from './useAssetPage';

/** The user's points, and what they are good for. */
export function PtsDetailView({ funds }: { funds: TicketFundsController }) {
  const t = useT();
  const page = useAssetPage(funds, 'pts');
  return (
    <AssetPageFrame
      page={page}
      header={<TicketPageHeader title="PTS" asset="pts" bleed={ASSET_SIDE_GAP} />}
    >
      <AssetCard>
        <TicketAssetBalance
          label={t('ticketAssets.quantity')}
          amount={formatTicketPoints(page.isEmpty ? '0' : page.balances?.totals.pts)}
          hidden={page.hidden}
          onToggle={page.toggleHidden}
        />
      </AssetCard>
      <TicketAssetActions
        actions={[
          {
            key: 'flash',
            label: t('ticketAssets.flash'),
            icon: Zap,
            onPress: () => router.push('/ticket/flash?asset=pts'),
          },
          {
            key: 'packages',
            label: t('ticketAssets.viewPackages'),
            icon: PackagePicture,
            onPress: () => router.push('/ticket/packages'),
          },
        ]}
      />
      <AssetMovements
        page={page}
        asset="pts"
        title={t('ticketAssets.ptsActivity')}
        aside={<Yesterday page={page} />}
        formatChange={formatTicketPoints}
        unit={() => 'PTS'}
      />
    </AssetPageFrame>
  );
}

/**
 * Fits the asset picture to the `icon` slot of an action, passing on the size it gets. Declared at
 * module level, it keeps one identity between renders, so React does not remount it.
 */
function PackagePicture({ size }: { size?: number }) {
  return <TicketAssetIcon asset="package" size={size} />;
}

function Yesterday({ page }: { page: AssetPage }) {
  const t = useT();
  const { secondary, positive } = useTicketTheme();
  const { data, isError } = useTicketAssetSummary(page.funds);
  // A failed read drops any data still held, so an outdated credit is not shown as yesterday's.
  const credited = isError ? undefined : data?.ptsYesterdayCredited;
  // Zero is certain for an empty account and needs no summary; in other cases an unknown credit
  // reaches the formatter as undefined.
  const amount = formatTicketPoints(page.isEmpty ? '0' : credited);
  return (
    <View style={{ flexDirection: 'row', gap: 4 }}>
      <Text size="xs" style={{ color: secondary }}>
        {t('ticketAssets.ptsYesterdayAdded')}
      </Text>
      <Numeric
        text={page.hidden ? '••••' : `${amount} PTS`}
        className="text-xs"
        style={{ color: positive }}
      />
    </View>
  );
}
