/*
 * Draws one payout as a row with the package's name, the amount paid and, below them, the package
 * number. packageLook chooses the name and the form of the number. The row reacts to no press, and
 * its divider and day heading come from the parent.
 */
import { Numeric } from '@/ui/cards/Numeric';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { TicketBusinessNoText } from '../shared/TicketBusinessNoText';
import { TicketAssetIcon } from '../TicketAssetIcon';
import { formatTicketPoints } from '../yield/formatTicketPoints';
import { displayPackageNo, payoutNameKey } from './packageLook';
import type { TicketPackagePayout } from './packageRecords';
import { usePackageStyles } from './usePackageStyles';

/** What one package paid, as a row of its day. */
export function TicketPackagePayoutCard({ item }: { item: TicketPackagePayout }) {
  const t = useT();
  const styles = usePackageStyles();
  // When this comes back empty, a general text takes its place, so the second line is there either
  // way.
  const packageNo = displayPackageNo(item.packageNo);
  // Shared by both variants of the second line, so they look alike.
  const detail = 'text-[11px] leading-[16px] text-fg-secondary';
  // The plus sign is fixed text: a formatted 12 reads "+12 PTS". The amount may take up to 60% of
  // the line, which leaves the name room to wrap.
  return (
    <Box className="min-h-[82px] flex-row items-center gap-[12px] py-[10px]">
      <TicketAssetIcon asset="package" badge size={40} />
      <Box className="min-w-0 flex-1 gap-[4px]">
        <Box className="flex-row gap-[8px]">
          <Text
            numberOfLines={2}
            className="min-w-0 flex-1 text-[14px] leading-[20px] text-fg-primary"
          >
            {t(payoutNameKey(item))}
          </Text>
          <Numeric
            selectable
            text={`+${formatTicketPoints(item.ptsAmount)} PTS`}
            weight="semibold"
            className="max-w-[60%] text-right text-[14px] leading-[20px]"
            style={styles.positive}
          />
        </Box>
        {packageNo ? (
          <TicketBusinessNoText numberOfLines={1} className={detail}>
            {packageNo}
          </TicketBusinessNoText>
        ) : (
          <Text className={detail}>{t('ticketPackages.singlePackageOutput')}</Text>
        )}
      </Box>
    </Box>
  );
}
