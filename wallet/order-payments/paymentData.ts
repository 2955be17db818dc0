import {
  type Address,
  concatHex,
  encodeFunctionData,
  erc20Abi,
  type Hex,
  keccak256,
  numberToHex,
  sliceHex,
  stringToBytes,
} from 'viem';

/** What an order's payment on chain is for, as its payment data names it. */
export const PaymentKind = { Box: 8, UsdtDeposit: 9, Card: 10 } as const;

/** "ZANTPAY" and version 1. */
const TAG = '0x5a414e5450415901';

/**
 * An ERC-20 transfer with a tail: the tag, the kind, and 16 bytes that stand for the order.
 */
const PAYMENT_DATA = /^0xa9059cbb[\da-f]{128}5a414e5450415901([\da-f]{2})[\da-f]{32}$/i;

interface OrderPayment {
  kind: (typeof PaymentKind)[keyof typeof PaymentKind];
  receiver: Address;
  /** In base units of the token. */
  amount: bigint;
  /** The order's number at its service. */
  reference: string;
}

/** The calldata of the token transfer that pays an order, in lower case. */
export function buildPaymentData({ kind, receiver, amount, reference }: OrderPayment): Hex {
  const transfer = encodeFunctionData({
    abi: erc20Abi,
    functionName: 'transfer',
    args: [receiver, amount],
  });
  const order = sliceHex(keccak256(stringToBytes(reference)), 0, 16);
  return concatHex([transfer, TAG, numberToHex(kind, { size: 1 }), order]);
}

/** The payment kind in a transaction's calldata; null when it pays no order. */
export function recoveryPaymentProduct(input: string): number | null {
  const kind = PAYMENT_DATA.exec(input)?.[1];
  return kind === undefined ? null : Number.parseInt(kind, 16);
}
