import type { StockAccessState } from './stockMode';

/** There is no stock trading yet, so nobody may trade. */
export function useStockAccess(): StockAccessState {
  return 'denied';
}

export function isPelvastraTestEnabled(): boolean {
  return false;
}
