import { useEffect } from 'react';
import { useStore } from 'zustand';
import { captureError } from '@/api/log/captureError';
import { paymentsBeingSent, watchPayer } from '@/wallet/order-payments/carryOutPayment';
import type { StockSelection } from '../session/useStockSelection';
import { reportEarlierDeposits } from './reportDeposit';

interface Opening {
  /** The user looks at the stock page, with no sheet over it. */
  isOpen: boolean;
  selection: StockSelection;
  baseUrl: string;
  userId: string;
}

/**
 * Whenever the user comes to the stock page, and when a payment has ended there, its service and the
 * owner hear of deposits that they may have missed.
 */
export function useEarlierDepositReports({ isOpen, selection, baseUrl, userId }: Opening): void {
  const { address, walletId, selectedAccountId: accountId } = selection;
  const isPaying = useStore(paymentsBeingSent, (orders) => orders.size > 0);
  useEffect(() => {
    if (!isOpen || isPaying) return;
    const account = { baseUrl, userId, address, walletId, accountId };
    reportEarlierDeposits({ ...account, requireCurrent: watchPayer() }).catch((error) =>
      captureError(error, { operation: 'pelvastra_deposit_report' }),
    );
  }, [isOpen, isPaying, baseUrl, userId, address, walletId, accountId]);
}
