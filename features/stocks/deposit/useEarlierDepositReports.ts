import { useEffect } from 'react';
import { captureError } from '@/api/log/captureError';
import { watchPayer } from '@/wallet/order-payments/carryOutPayment';
import type { StockSelection } from '../session/useStockSelection';
import { reportEarlierDeposits } from './reportDeposit';

interface Opening {
  /** The stock page is up. */
  isOpen: boolean;
  selection: StockSelection;
  baseUrl: string;
  userId: string;
}

/** At each opening of the stock page, its service hears of deposits that it may have missed. */
export function useEarlierDepositReports({ isOpen, selection, baseUrl, userId }: Opening): void {
  const { address, walletId, selectedAccountId: accountId } = selection;
  useEffect(() => {
    if (!isOpen) return;
    const account = { baseUrl, userId, address, walletId, accountId };
    reportEarlierDeposits({ ...account, requireCurrent: watchPayer() }).catch((error) =>
      captureError(error, { operation: 'pelvastra_deposit_report' }),
    );
  }, [isOpen, baseUrl, userId, address, walletId, accountId]);
}
