/** What an order's payment on chain is for, as its payment data names it. */
export const PaymentKind = { Box: 8, UsdtDeposit: 9 } as const;

/**
 * An ERC-20 transfer with a tail: the tag "ZANTPAY", version 1, the kind, and 16 bytes that stand for
 * the order.
 */
const PAYMENT_DATA = /^0xa9059cbb[\da-f]{128}5a414e5450415901([\da-f]{2})[\da-f]{32}$/i;

/** The payment kind in a transaction's calldata; null when it pays no order. */
export function recoveryPaymentProduct(input: string): number | null {
  const kind = PAYMENT_DATA.exec(input)?.[1];
  return kind === undefined ? null : Number.parseInt(kind, 16);
}
