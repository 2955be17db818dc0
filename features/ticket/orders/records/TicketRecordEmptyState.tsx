/*
 * Fills the place of the list when a tab has no rows. findReason boils the flags down to one word,
 * which selects the title, the description and the button, if there is one. chooseIcon reads the
 * flags once more for the icon.
 */
import FileClock from 'lucide-react-native/icons/file-clock';
import ListFilter from 'lucide-react-native/icons/list-filter';
import ReceiptText from 'lucide-react-native/icons/receipt-text';
import WifiOff from 'lucide-react-native/icons/wifi-off';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import { Spinner } from '@/ui/toolkit/Spinner';
import type { TicketRecordTab } from '../../shared/marketState';
import { useTicketMarketTheme } from '../../shared/useTicketMarketTheme';
import { TextButton } from './TextButton';

interface TicketRecordEmptyStateProps {
  /**
   * A tab's name can itself become the reason, so each tab allowed here needs a title and a
   * description under ticketRecords.emptyStates.
   */
  tab: Exclude<TicketRecordTab, 'positions'>;
  loading: boolean;
  failed: boolean;
  filtered: boolean;
  laterPage: boolean;
  onRetry: () => void;
  onResetFilters: () => void;
}

/** Says why a tab shows no records. */
export function TicketRecordEmptyState(props: TicketRecordEmptyStateProps) {
  const { failed, onRetry, onResetFilters } = props;
  const t = useT();
  const theme = useTicketMarketTheme();
  // Since findReason checks failed first, the reason 'error' and the role 'alert' below go
  // together.
  const reason = findReason(props);
  return (
    <Box className="items-center gap-[6px] px-[16px] py-[32px]">
      {reason === 'loading' ? (
        <Spinner aria-hidden />
      ) : (
        <Icon as={chooseIcon(props)} size={28} color={theme.muted} />
      )}
      <Text
        role={failed ? 'alert' : undefined}
        className="text-center text-[14px] font-medium leading-[19px]"
        style={{ color: theme.primary }}
      >
        {t(`ticketRecords.emptyStates.${reason}.title`)}
      </Text>
      <Text className="text-center text-[12px] leading-[17px]" style={{ color: theme.secondary }}>
        {t(`ticketRecords.emptyStates.${reason}.description`)}
      </Text>
      {reason === 'error' ? <TextButton text={t('common.retry')} onPress={onRetry} /> : null}
      {reason === 'filtered' ? (
        <TextButton text={t('ticketRecords.resetFilters')} onPress={onResetFilters} />
      ) : null}
    </Box>
  );
}

/**
 * The order decides when several flags are set. A failure hides loading, and an empty page 3 with
 * a filter on gives 'page', not 'filtered', so no reset is offered there. With no flag set, the
 * tab's own name is the reason.
 */
function findReason({ tab, loading, failed, filtered, laterPage }: TicketRecordEmptyStateProps) {
  if (failed) return 'error';
  if (loading) return 'loading';
  if (laterPage) return 'page';
  return filtered ? 'filtered' : tab;
}

/**
 * Not called while the reason is 'loading', as the spinner takes the icon's place; that is why
 * loading has no branch here.
 */
function chooseIcon({ tab, failed, filtered }: TicketRecordEmptyStateProps) {
  if (failed) return WifiOff;
  if (filtered) return ListFilter;
  return tab === 'history' ? FileClock : ReceiptText;
}
