import { requireNativeView } from 'expo';
import type { StockWebViewProps } from './types';

/** Throws in builds without the module. */
export function findStockWebView() {
  return requireNativeView<StockWebViewProps>('PelvastraWebView');
}
