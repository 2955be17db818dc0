import { StockWebView } from './StockWebView';

export function findStockWebView() {
  return StockWebView;
}
