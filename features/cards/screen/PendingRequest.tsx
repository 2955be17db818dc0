/*
 * Tells of a request left open and offers one button to finish it, which stays disabled while the
 * controller is at work or `funds` has no session.
 */
import type { TicketFundsController } from '@/payments/funds/ticketFunds';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import type { UCardController } from '../controller/ucardController';
import { UCardGroup } from '../kit/UCardGroup';
import { ucardStyles } from '../kit/ucardStyles';

interface PendingRequestProps {
  funds: TicketFundsController;
  controller: UCardController;
  /**
   * Its promise isn't awaited, so it has to deal with its own failures.
   */
  onRecover: () => Promise<void>;
}

/** A request of an earlier visit whose outcome isn't known. */
export function PendingRequest({ funds, controller, onRecover }: PendingRequestProps) {
  const t = useT();
  const { isRequestUnfinished, networkChange, busy, loading } = controller;
  // A change of network is a separate kind of request, so either of the two is enough to show the
  // notice.
  if (!isRequestUnfinished && !networkChange) return null;
  return (
    <UCardGroup>
      <Text accessibilityLiveRegion="polite" className={ucardStyles.body}>
        {t('ucard.requestPending')}
      </Text>
      <AppButton
        variant="outline"
        text={t('ucard.recoverRequest')}
        disabled={busy || loading || !funds.session}
        onPress={() => void onRecover()}
      />
    </UCardGroup>
  );
}
