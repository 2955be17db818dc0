import type { Address, Hex } from 'viem';
import type { Network } from '@/config/network';
import type { ReservedPaymentOrder } from '@/wallet/order-payments/reservedPayment';

/** Deposits go into the stock funding account. */
export const FUND_ACCOUNT = { type: 'FUND_ACCOUNT' } as const;

export interface DepositNetwork {
  chainId: number;
  network: Network;
  /** The service's name of it. */
  blockchain: string;
  tokenContract: Address;
  decimals: number;
  /** In whole tokens; "0" for none. */
  minDepositAmount: string;
}

export interface DepositOptions {
  /** Those on which the funding account takes deposits. */
  networks: DepositNetwork[];
  /** The service names networks, though perhaps none for the funding account. */
  hasNetworks: boolean;
}

/** What the user asks for; every answer about the deposit is read against it. */
export interface DepositDraft {
  /** Made on this device. */
  partnerRequestNo: string;
  blockchain: string;
  /** In whole tokens, as it was typed. */
  amount: string;
  target: typeof FUND_ACCOUNT;
}

export interface DepositPayment {
  network: DepositNetwork;
  /** The service's address for this one deposit. */
  recipient: Address;
  intentNo: string;
  /** In milliseconds since the epoch. */
  expireTime: number;
  status: string;
  /** Of the transaction that the service takes for the payment. */
  txHash: Hex | null;
  order: ReservedPaymentOrder;
}
