/*
 * Draws one page of an asset's movements as a titled card with a pager below. The query, the page
 * number and the hidden flag come from the shared `AssetPage`, so this code keeps no state of its
 * own. Each movement is first turned into a signed, formatted amount; `MovementsBody` then decides
 * between spinner, failure, rows and the no-activity text, and `MovementRow` draws a single line.
 */
import '@/ui/i18n/messages/ticketAssets';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Numeric } from '@/ui/cards/Numeric';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Spinner } from '@/ui/toolkit/Spinner';
import type { TicketActivityAsset, TicketAssetMovement } from '../assets/ticketAssetActivities';
import { PagerRow } from '../shared/PagerRow';
import { ReadFailure } from '../shared/ReadFailure';
import { formatTicketTime } from '../shared/ticketClock';
import { useTicketTheme } from '../shared/useTicketTheme';
import { AssetCard } from './AssetCard';
import { movementLabel } from './movementLabel';
import type { AssetPage } from './useAssetPage';

/**
 * Replaces sign and digits together; the unit behind it stays visible.
 */
const MASK = '••••';

interface AssetMovementsProps {
  page: AssetPage;
  asset: TicketActivityAsset;
  title: string;
  /** Beside the title. */
  aside?: ReactNode;
  /**
   * Gets the raw change and must keep a leading minus, since only the plus is added here. Without
   * it the change is shown as it came.
   */
  formatChange?: (change: string) => string;
  /** What stands behind the amount. */
  unit: (movement: TicketAssetMovement) => string;
}

/** What has come in and gone out, page by page. */
export function AssetMovements(props: AssetMovementsProps) {
  const { page, asset, title, aside, formatChange = (change) => change, unit } = props;
  const { data, isError, isPending } = page.activities;
  const { primary } = useTicketTheme();
  // An empty account counts as loaded even while its query is pending, so it falls through to the
  // no-activity text instead of the spinner.
  const isLoading = isPending && !page.isEmpty;
  // Nothing to wait for before the login.
  if (!page.funds.session && !page.isEmpty) return null;
  return (
    <View style={styles.section}>
      <View style={styles.heading}>
        <Text accessibilityRole="header" style={[styles.title, { color: primary }]}>
          {title}
        </Text>
        {aside}
      </View>
      <AssetCard>
        <MovementsBody page={page} isLoading={isLoading}>
          {data?.items.map((movement) => {
            const { id, change } = movement;
            // A negative change brings its own minus: '-5' stays '-5', while '5' becomes '+5' and
            // '0' becomes '+0'.
            const sign = change.startsWith('-') ? '' : '+';
            const amount = page.hidden ? MASK : `${sign}${formatChange(change)}`;
            return (
              <MovementRow
                key={id}
                movement={movement}
                asset={asset}
                amount={`${amount} ${unit(movement)}`}
                isHidden={page.hidden}
              />
            );
          })}
        </MovementsBody>
      </AssetCard>
      <PagerRow
        page={page.page}
        nextPage={data?.nextPage}
        isFetching={isLoading}
        isError={isError}
        onPage={page.setPage}
      />
    </View>
  );
}

interface MovementsBodyProps {
  page: AssetPage;
  isLoading: boolean;
  children?: ReactNode[];
}

/**
 * While there is no data the mapped rows are undefined; the default turns them into an empty list,
 * so `length` can be read.
 */
function MovementsBody({ page, isLoading, children = [] }: MovementsBodyProps) {
  const t = useT();
  if (isLoading) return <Spinner />;
  // Tested before the rows, so a failed read shows the retry even if rows were passed.
  if (page.activities.isError) {
    return <ReadFailure text={t('ticketAssets.activityError')} onRetry={page.refresh} />;
  }
  if (children.length > 0) return children;
  return (
    <Text size="sm" className="py-[8px] text-center text-fg-secondary">
      {t('ticketAssets.noActivity')}
    </Text>
  );
}

interface MovementRowProps {
  movement: TicketAssetMovement;
  asset: TicketActivityAsset;
  amount: string;
  isHidden: boolean;
}

function MovementRow({ movement, asset, amount, isHidden }: MovementRowProps) {
  const t = useT();
  const { primary, secondary, positive } = useTicketTheme();
  // Taken from the movement, because `amount` may already be masked and carry no sign.
  const isDebit = movement.change.startsWith('-');
  return (
    <View style={styles.row}>
      <View style={styles.event}>
        <Text style={[styles.label, { color: primary }]}>{movementLabel(movement, asset, t)}</Text>
        <Text style={[styles.time, { color: secondary }]}>
          {`${formatTicketTime(movement.createdAt)} · UTC+8`}
        </Text>
      </View>
      <Numeric
        selectable={!isHidden}
        text={amount}
        weight="semibold"
        className="shrink text-right text-[14px] leading-[20px]"
        style={{ color: isDebit ? primary : positive }}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  section: { gap: 12 },
  heading: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8 },
  title: { flexGrow: 1, fontSize: 16, lineHeight: 22, fontWeight: '600' },
  row: { flexDirection: 'row', gap: 12 },
  event: { flex: 1, minWidth: 120, gap: 2 },
  label: { fontSize: 14, lineHeight: 20 },
  time: { fontSize: 12, lineHeight: 16 },
});
