export const STOCK_TRADE_PASSWORD_RESET_METHOD = 'verifyTradePasswordReset';
/** How long the page waits for the answer to a reset. */
export const STOCK_TRADE_PASSWORD_RESET_TIMEOUT_MS = 120_000;
/** The page's name for a reset: printable characters without spaces. */
export const STOCK_TRADE_PASSWORD_RESET_ID = /^[!-~]{1,128}$/;

export function isPelvastraAuthorizationId(value: unknown): value is string {
  return typeof value === 'string' && /^[\da-f]{64}$/.test(value);
}
