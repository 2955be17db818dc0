import { useStore } from 'zustand';
import { paymentsBeingSent } from './carryOutPayment';

/** Whether an order's payment is on its way to the node right now: nobody may send it meanwhile. */
export function usePaymentBeingSent(orderNo: string | undefined): boolean {
  return useStore(paymentsBeingSent, (known) => orderNo !== undefined && known.has(orderNo));
}
