/*
 * Lays out the platform side of the asset home: the actions, a card about access when something
 * stands in the way, and the list of assets. Two states come together here, that of the balances
 * and that of the funds controller, and both decide whether the access card appears. Rows and
 * actions are built by plain functions outside the component, which get the translator passed in.
 * Balances and status come from the caller, while the summary is read here with the same
 * controller.
 */
import { TicketAssetActions } from '@/features/ticket/TicketAssetActions';
import type { PlatformBalances } from '@/features/ticket/usePlatformBalances';
import { useTicketAssetSummary } from '@/features/ticket/useTicketAssetSummary';
import { TicketFundsAccess } from '@/payments/funds/TicketFundsAccess';
import type { TicketFundsController } from '@/payments/funds/ticketFunds';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import type { PlatformAccountStatus } from '../data/usePlatformTicketAccount';
import { AssetBoxHeader } from '../list/AssetBoxHeader';
import { AssetListCard } from '../list/AssetListCard';
import { ASSET_HOME_SIDE_GAP, assetHomeTextStyles } from '../look/assetHomeStyles';
import { useAssetHomeTheme } from '../look/assetHomeTheme';
import { PlatformAssetRow } from './PlatformAssetRow';
import { listPlatformActions } from './platformActions';
import { listPlatformRows } from './platformRows';
import { getTessamundBoxPublicSaleUrl } from './servicePages';

interface PlatformAccountPanelProps {
  status: PlatformAccountStatus;
  balances: PlatformBalances | null;
  funds: TicketFundsController;
  hideBalance: boolean;
  onRetryBalance: () => void;
}

/** What the user has on the Ticket platform. */
export function PlatformAccountPanel(props: PlatformAccountPanelProps) {
  const { status, balances, funds, hideBalance, onRetryBalance } = props;
  const t = useT();
  const theme = useAssetHomeTheme();
  const { data: summary } = useTicketAssetSummary(funds);
  // A missing balance counts only once the funds are ready. With funds 'unsigned' and status
  // 'unavailable' this is false, and the card appears through needsAccess, without offering a
  // balance retry as the cause.
  const isBalanceMissing = status === 'unavailable' && funds.status === 'ready';
  // Lists the states that need no card, so any other state, including one added later, shows it.
  const needsAccess = !['ready', 'noFundsAccount', 'empty'].includes(funds.status);
  const boxUrl = getTessamundBoxPublicSaleUrl();
  // The asset serves as the React key below, so it must not occur twice in these rows. Separators
  // are drawn above every row but the first: three rows get two lines, and none touches the card's
  // frame.
  const rows = listPlatformRows({ status, balances, summary, boxUrl }, t);
  return (
    <Box className="gap-[16px]">
      <TicketAssetActions
        actions={listPlatformActions(t)}
        showScrollHint
        sideGap={ASSET_HOME_SIDE_GAP}
      />
      {isBalanceMissing || needsAccess ? (
        <AssetListCard>
          <Box className="gap-[8px] p-[14px]">
            {funds.status === 'unsigned' ? (
              <Text style={assetHomeTextStyles.blockTitle}>
                {t('platformAccount.verificationTitle')}
              </Text>
            ) : null}
            <TicketFundsAccess
              controller={funds}
              balanceUnavailable={isBalanceMissing}
              onRetryBalance={onRetryBalance}
            />
          </Box>
        </AssetListCard>
      ) : null}
      <Box>
        <AssetBoxHeader title={t('ticketAssets.assetList')} />
        <AssetListCard>
          {rows.map((row, index) => (
            <Box
              key={row.asset}
              style={
                index > 0 && {
                  borderTopWidth: theme.listSeparatorWidth,
                  borderTopColor: theme.listSeparator,
                }
              }
            >
              <PlatformAssetRow {...row} hideBalance={hideBalance} />
            </Box>
          ))}
        </AssetListCard>
      </Box>
    </Box>
  );
}
