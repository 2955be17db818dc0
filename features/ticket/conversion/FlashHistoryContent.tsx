/*
 * Lists past purchases of Tickets page by page. useTicketFlashOrders supplies the query, the page
 * number and the refresh; the records become cards, and PagerRow moves the page number. Without
 * funds.session only the header and the funds notice are drawn. Where there are no records,
 * Placeholder tells loading, empty and failed apart.
 */
import ReceiptText from 'lucide-react-native/icons/receipt-text';
import WifiOff from 'lucide-react-native/icons/wifi-off';
import type { TicketFundsController } from '@/payments/funds/ticketFunds';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { FloatingPageHeader } from '@/ui/rows/FloatingPageHeader';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Icon, type IconGlyph } from '@/ui/toolkit/Icon';
import { Spinner } from '@/ui/toolkit/Spinner';
import { PagerRow } from '../shared/PagerRow';
import { TicketScrollPage } from '../shared/TicketScrollPage';
import { FundsNotice } from './FundsNotice';
import { TicketFlashRecordCard } from './TicketFlashRecordCard';
import { useTicketFlashOrders } from './useTicketFlashOrders';

/**
 * Passed both to the page as its side gap and to the header as its bleed; the two must stay equal
 * for the header to reach the page's edges.
 */
const SIDE_GAP = 19;

export function FlashHistoryContent({ funds }: { funds: TicketFundsController }) {
  const t = useT();
  // enabled is needed beside the query's own flags: while it is false, the placeholder shows
  // loading and the pull indicator stays off.
  const { query, enabled, page, setPage, refresh } = useTicketFlashOrders(funds);
  // A first load shows only the placeholder's spinner, since isRefreshing needs isPending to be
  // false. Records present in data stay on screen even when isError is true, because Placeholder
  // is drawn only for a missing or empty list.
  const { data, isPending, isFetching, isError } = query;
  return (
    <TicketScrollPage
      // Another page begins at its top.
      key={page}
      sideGap={SIDE_GAP}
      gap={12}
      isRefreshing={enabled && isFetching && !isPending}
      onRefresh={refresh}
    >
      <FloatingPageHeader title={t('ticketFlash.history')} bleed={SIDE_GAP} />
      <FundsNotice funds={funds} />
      {funds.session ? (
        <>
          {data?.items.length ? (
            <Text size="xs" className="text-right text-fg-secondary">
              {t('ticketFlash.timezone')}
            </Text>
          ) : (
            <Placeholder
              isLoading={!enabled || isPending}
              isFailed={isError}
              onRetry={() => void refresh()}
            />
          )}
          {data?.items.map((record) => (
            <TicketFlashRecordCard key={record.id} record={record} />
          ))}
          <PagerRow
            page={page}
            nextPage={data?.nextPage}
            isFetching={isFetching}
            onPage={setPage}
          />
        </>
      ) : null}
    </TicketScrollPage>
  );
}

interface PlaceholderProps {
  isLoading: boolean;
  isFailed: boolean;
  onRetry: () => void;
}

/** Stands where no record does. */
function Placeholder({ isLoading, isFailed, onRetry }: PlaceholderProps) {
  const t = useT();
  // Loading is tested before failure, so a query that is not enabled yet shows the spinner
  // whatever isFailed says.
  if (isLoading) {
    return (
      <Box className="items-center gap-[8px] py-[48px]">
        <Spinner />
        <Text size="sm" className="text-fg-secondary">
          {t('ticketFlash.loading')}
        </Text>
      </Box>
    );
  }
  // Reached only when loading is over and nothing failed, so a failed request never passes for an
  // empty history.
  if (!isFailed) {
    return (
      <Message
        icon={ReceiptText}
        title={t('ticketFlash.empty')}
        hint={t('ticketFlash.emptyHint')}
      />
    );
  }
  return (
    <Box className="items-center gap-[8px]">
      <Message
        role="alert"
        icon={WifiOff}
        title={t('ticketFlash.historyError')}
        hint={t('ticketFlash.historyErrorHint')}
      />
      <AppButton variant="ghost" size="sm" text={t('common.retry')} onPress={onRetry} />
    </Box>
  );
}

interface MessageProps {
  icon: IconGlyph;
  title: string;
  hint: string;
  /**
   * Set for the failure only, so that assistive technology can announce it; an empty history is no
   * alert.
   */
  role?: 'alert';
}

function Message({ icon, title, hint, role }: MessageProps) {
  return (
    <Box className="items-center gap-[8px] pt-[48px]">
      <Icon as={icon} size={32} className="text-fg-muted" />
      <Text role={role} className="text-center font-medium text-fg-primary">
        {title}
      </Text>
      <Text size="sm" className="text-center text-fg-secondary">
        {hint}
      </Text>
    </Box>
  );
}
