import { formatTicketTime } from '../../shared/ticketClock';
import { formatTicketPoints } from '../../yield/formatTicketPoints';
import type { BoxPurchase } from '../boxPurchase';

/** Rows of an order's details, in the order in which they stand; those without a value are left out. */
export function purchaseFields(order: BoxPurchase) {
  const { status, paymentSnapshot: snapshot } = order;
  const fields = [
    {
      name: 'ptsTotal',
      value: status === 'completed' ? `${formatTicketPoints(order.ptsTotal)} PTS` : null,
    },
    { name: 'createdAt', value: formatPurchaseTime(order.createdAt) },
    { name: 'reservationExpiresAt', value: formatPurchaseTime(order.reservationExpiresAt) },
    { name: 'paymentVerifiedAt', value: formatPurchaseTime(order.paymentVerifiedAt) },
    { name: 'paidAt', value: formatPurchaseTime(order.paidAt) },
    /** Always there: "" stands for a chain that nobody recorded. */
    { name: 'chain', value: snapshot?.chainId ?? '' },
    { name: 'payer', value: snapshot?.payerAddress ?? null },
    { name: 'receiver', value: order.receiverAddress },
    { name: 'token', value: snapshot?.tokenAddress ?? null },
    { name: 'txHash', value: order.txHash },
  ] as const;
  return fields.filter(({ value }) => value !== null);
}

export function formatPurchaseTime(time: string): string;
export function formatPurchaseTime(time: string | null): string | null;
export function formatPurchaseTime(time: string | null): string | null {
  return time && `${formatTicketTime(time, 'second')} (UTC+8)`;
}
