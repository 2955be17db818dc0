import type { StockWebViewModule } from './types';

/** A frame shows the page, as the local stand-in serves it. */
const browserModule: StockWebViewModule = {
  supportsPickerRouteFocus: true,
  supportsProfilePreloadHandoff: () => true,
  productionStockVersion: () => 1,
  getSupportMode: () => 'profile',
  getDiagnostics: () => ({}),
  supportsAuthorization: () => true,
  depositBridgeVersion: () => 1,
  supportsProfileTradePasswordReset: () => true,
};

export function findStockWebViewModule(): StockWebViewModule {
  return browserModule;
}
