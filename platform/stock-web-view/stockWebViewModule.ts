import { requireOptionalNativeModule } from 'expo';
import type { StockWebViewModule } from './types';

/** Null in builds without the module. */
export function findStockWebViewModule(): StockWebViewModule | null {
  return requireOptionalNativeModule<StockWebViewModule>('PelvastraWebView');
}
