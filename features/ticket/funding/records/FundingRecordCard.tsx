/*
 * Shows one funding record as a card: direction and time with a status badge, then the amount with
 * its sign, the transfer number and, once there is one, the transaction hash. The keys of the
 * texts are built from direction and status, so a new value of either needs a message of its own.
 * The badge takes one colour for its text and a tenth of its strength for the background.
 */
import ArrowDownToLine from 'lucide-react-native/icons/arrow-down-to-line';
import ArrowUpFromLine from 'lucide-react-native/icons/arrow-up-from-line';
import { Card } from '@/ui/cards/Card';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { rgbaFromHex } from '@/ui/theme/rgb';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import { FigureLine } from '../../conversion/FigureLine';
import { TicketBusinessNoText } from '../../shared/TicketBusinessNoText';
import type {
  PlatformUSDTFundingRecord,
  PlatformUSDTFundingStatus,
} from '../deposit/platformUSDTFundingRecords';

interface FundingRecordCardProps {
  record: PlatformUSDTFundingRecord;
  /** For the time. */
  locale: string;
}

/**
 * No time zone is given, so times appear in that of the device. With "h23" midnight reads 00:05
 * and not 24:05.
 */
const TIME: Intl.DateTimeFormatOptions = {
  year: 'numeric',
  month: '2-digit',
  day: '2-digit',
  hour: '2-digit',
  minute: '2-digit',
  hourCycle: 'h23',
};

export function FundingRecordCard({ record, locale }: FundingRecordCardProps) {
  const { direction, status, transferNo, amount, txHash, createdAt } = record;
  const t = useT();
  const { accentHighlight } = useBrandTokens();
  const statusColor = useStatusColor(status);
  // Decides icon and sign alike: 12.5 is shown as "+ 12.5 USDT" for a deposit and as "- 12.5 USDT"
  // otherwise.
  const isDeposit = direction === 'deposit';
  return (
    <Card className="gap-[10px] p-[16px]">
      <Box className="flex-row items-center gap-[12px]">
        <Icon as={isDeposit ? ArrowDownToLine : ArrowUpFromLine} color={accentHighlight} />
        <Box className="min-w-0 flex-1">
          <Text className="text-[15px] font-semibold leading-[21px] text-fg-primary">
            {t(`ticketTransfer.${direction}`)}
          </Text>
          <Text size="xs" className="text-fg-secondary">
            {new Date(createdAt).toLocaleString(locale, TIME)}
          </Text>
        </Box>
        <Box
          className="shrink rounded-[8px] px-[8px] py-[3px]"
          style={{ backgroundColor: rgbaFromHex(statusColor, 0.1) }}
        >
          <Text size="xs" style={{ color: statusColor }}>
            {t(`ticketTransfer.statuses.${status}`)}
          </Text>
        </Box>
      </Box>
      <FigureLine
        isStrong
        label={t('ticketTransfer.recordAmount')}
        value={`${isDeposit ? '+' : '-'} ${amount} USDT`}
      />
      <TicketBusinessNoText
        numberOfLines={1}
        className="text-[12px] leading-[17px] text-fg-secondary"
      >
        {transferNo}
      </TicketBusinessNoText>
      {txHash ? (
        <TicketBusinessNoText
          numberOfLines={1}
          ellipsizeMode="middle"
          className="text-[12px] leading-[17px] text-fg-muted"
        >
          {txHash}
        </TicketBusinessNoText>
      ) : null}
    </Card>
  );
}

/**
 * Reads both sets of tokens before the first return, because hooks must run in the same order on
 * each render. A transfer under review looks like a failed one, while a cancelled one stays as
 * muted as one still under way.
 */
function useStatusColor(status: PlatformUSDTFundingStatus): string {
  const { errorAccent, safetyAccent } = useBrandTokens();
  const { secondary } = useTextTokens();
  if (status === 'completed') return safetyAccent;
  return status === 'failed' || status === 'review_required' ? errorAccent : secondary;
}
