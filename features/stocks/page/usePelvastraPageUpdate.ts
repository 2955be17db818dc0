import type { WalletCoreSessionOwner } from '@/api/wallet-core/sessionScope';

export interface PageUpdateInput {
  active: boolean;
  /** Names one launch. */
  run: object;
  launchRevision?: string;
  baseUrl: string;
  owner: WalletCoreSessionOwner;
  requireCurrent: () => void;
}

/** Whether the service has newer pages than the one that runs. */
export function usePelvastraPageUpdate(_input: PageUpdateInput): boolean {
  return false;
}
