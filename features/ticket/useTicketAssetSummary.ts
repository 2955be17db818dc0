import type { TicketFundsController } from './useTicketFundsSession';

interface TicketAssetSummary {
  /** Whole numbers as text. */
  activePackageCount: string;
  sealedBoxCount: string;
}

/** The summary is not loaded yet. */
export function useTicketAssetSummary(_funds: TicketFundsController): {
  data?: TicketAssetSummary;
} {
  return {};
}
