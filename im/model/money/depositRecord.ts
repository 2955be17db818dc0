import type { SocialWalletAsset } from './socialWalletPolicy';

export const DEPOSIT_STATUSES = [
  'created',
  'submitted',
  'credited',
  'review',
  'reverted',
  'mismatch',
] as const;

/** A deposit as the service ordered it: who pays what to whom, and by which very transaction. */
export interface SocialWalletDepositRecord {
  readonly id: number;
  readonly requestId: string;
  readonly payer: string;
  readonly asset: SocialWalletAsset;
  /** In the wallet's own decimals. */
  readonly amount: string;
  /** The same in the chain's units. */
  readonly amountAtomic: string;
  readonly chainId: number;
  /** "" for the chain's coin. */
  readonly tokenAddress: string;
  readonly recipient: string;
  readonly reference: string;
  /** "created" has no transaction yet; every other one has. */
  readonly status: (typeof DEPOSIT_STATUSES)[number];
  readonly txHash: string | null;
  readonly nonce: number | null;
  readonly createdAt: string;
  readonly expiresAt: string;
  readonly updatedAt: string;
  /** 0 while unconfirmed. */
  readonly receiptBlock: number;
  readonly receiptBlockHash: string;
  readonly logIndex: number;
  readonly transaction: {
    readonly chainId: number;
    readonly to: string;
    readonly value: string;
    readonly data: string;
  };
}
