import { useEffect, useEffectEvent, useSyncExternalStore } from 'react';
import { useStore } from 'zustand';
import { captureError } from '@/api/log/captureError';
import { useLookAgain } from '@/ui/navigation/useLookAgain';
import { paymentsBeingSent, watchPayer } from '@/wallet/order-payments/carryOutPayment';
import type { StockSelection } from '../session/useStockSelection';
import { reportEarlierDeposits } from './reportDeposit';
import { listUnreportedDeposits, subscribeUnreportedDeposits } from './unreportedDeposits';

interface Opening {
  /** The user looks at the stock page or its deposit form, and neither tells of a deposit itself. */
  isOpen: boolean;
  selection: StockSelection;
  baseUrl: string;
  userId: string;
}

/**
 * Whenever the user comes to the stock page, when a payment has ended there, and again while one is
 * unreported, its service and the owner hear of deposits that they may have missed.
 */
export function useEarlierDepositReports({ isOpen, selection, baseUrl, userId }: Opening): void {
  const { address, walletId, selectedAccountId: accountId } = selection;
  const isPaying = useStore(paymentsBeingSent, (orders) => orders.size > 0);
  const mayLook = isOpen && !isPaying;
  const isOwed = () => listUnreportedDeposits({ baseUrl, userId, address }).length > 0;
  const hasMore = useSyncExternalStore(subscribeUnreportedDeposits, () => mayLook && isOwed());

  const look = () => {
    const account = { baseUrl, userId, address, walletId, accountId };
    return reportEarlierDeposits({ ...account, requireCurrent: watchPayer() });
  };
  const lookFirst = useEffectEvent(look);
  // biome-ignore lint/correctness/useExhaustiveDependencies: another account has other deposits.
  useEffect(() => {
    if (!mayLook) return;
    lookFirst().catch((error) => captureError(error, { operation: 'pelvastra_deposit_report' }));
  }, [mayLook, baseUrl, userId, address, walletId, accountId]);

  useLookAgain(hasMore, async () => {
    await look();
    // One that isn't settled by now takes longer.
    if (isOwed()) throw new Error('PELVASTRA_DEPOSIT_REPORT_FAILED');
  });
}
