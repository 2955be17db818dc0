import type { Network } from '@/config/network';

/** For whom stuck transactions are looked up and replaced. */
export interface EvmRecoveryScope {
  walletId: string;
  accountId: string;
  /** In any letter case. */
  address: string;
  network: Network;
  /** The signed-in funds session of the same address: transactions that paid an order need it. */
  funding?: { baseUrl: string; userId: number; accessToken: string };
  /** Throws once wallet, account or network have changed. */
  requireCurrent: () => void;
}
