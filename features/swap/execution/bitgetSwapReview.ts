import type { SwapTerms } from '../rules/swapTerms';

/** Terms for the user to confirm. Only the very record that a review gave can be executed. */
export interface BitgetSwapReview {
  readonly quoteId: string;
  readonly terms: Readonly<SwapTerms>;
}
