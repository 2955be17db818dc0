/** The terms ran out before anything was written or signed: the swap may be tried with renewed ones. */
export class SwapExpiredBeforeSigning extends Error {
  constructor() {
    super('SWAP_QUOTE_EXPIRED');
  }
}
