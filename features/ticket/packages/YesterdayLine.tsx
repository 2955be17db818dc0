/*
 * Puts yesterday's total, a help button and a link to the payouts on one line. The component only
 * formats and forwards: the amount comes in ready, and both presses go to the caller's handlers.
 */
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import CircleQuestionMark from 'lucide-react-native/icons/circle-question-mark';
import { Numeric } from '@/ui/cards/Numeric';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { formatTicketPoints } from '../yield/formatTicketPoints';
import { usePackageStyles } from './usePackageStyles';

interface YesterdayLineProps {
  /**
   * Null means that the total isn't known, which differs from '0' for a day without payouts;
   * ticketPackageYesterdayPTS draws the same distinction. Both values go through
   * formatTicketPoints.
   */
  amount: string | null;
  /**
   * The help button shows nothing but an icon, so it carries an accessibility label; the payouts
   * link is named by its visible text.
   */
  onHelp: () => void;
  onViewPayouts: () => void;
}

/** What all packages paid yesterday, and the way to all payouts. */
export function YesterdayLine({ amount, onHelp, onViewPayouts }: YesterdayLineProps) {
  const t = useT();
  const styles = usePackageStyles();
  // Both pressables are 44 px high though their icons are small, which keeps them easy to hit. The
  // ml-auto on the second pushes it to the far end of the row.
  return (
    <Box className="flex-row items-center gap-[4px]">
      <Text size="sm" className="shrink text-fg-secondary">
        {t('ticketPackages.yesterday')}{' '}
        <Numeric
          text={`${formatTicketPoints(amount)} PTS`}
          weight="medium"
          className="text-sm"
          style={styles.positive}
        />
      </Text>
      <Pressable
        accessibilityLabel={t('ticketPackages.outputHelp')}
        onPress={onHelp}
        className="h-[44px] w-[32px] items-center justify-center active:opacity-70"
      >
        <Icon as={CircleQuestionMark} size="sm" className="text-fg-secondary" />
      </Pressable>
      <Pressable
        onPress={onViewPayouts}
        className="ml-auto min-h-[44px] flex-row items-center gap-[2px] active:opacity-70"
      >
        <Text size="sm" className="text-brand-accent">
          {t('ticketPackages.payouts')}
        </Text>
        <Icon as={ChevronRight} size="sm" className="text-brand-accent" />
      </Pressable>
    </Box>
  );
}
