import type { Network } from '@/config/network';

/** For whom a swap runs. It also serves as the scope of recoveries and of the send lock. */
export interface SwapScope {
  /** The backend's base address. */
  baseUrl: string;
  /** The account id of the backend's session. */
  userId: string;
  walletId: string;
  accountId: string;
  /** In any letter case. */
  address: string;
  network: Network;
  /** Throws "SWAP_SCOPE_CHANGED" once the scope is stale. */
  requireCurrent: () => void;
}
