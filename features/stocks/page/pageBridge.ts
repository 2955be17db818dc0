import type { StockActionStatus, StockCapabilities, StockPageAction } from '../session/types';

/** What the stock page of this origin calls the app through. */
export function buildPelvastraBridgeScript(
  _origin: string,
  _capabilities: StockCapabilities,
): string {
  return '';
}

/** Reads a request that the native stock view hands on. */
export function readAndroidPelvastraAction(_text: unknown): StockPageAction | undefined {
  return undefined;
}

/** What a closed withdrawal tells the page; nothing when the page has its answer. */
export function stockWithdrawalCloseReply(
  _wasDisplayed: boolean,
  _mode: 'activity' | 'embedded' | undefined,
): StockActionStatus | undefined {
  return undefined;
}
