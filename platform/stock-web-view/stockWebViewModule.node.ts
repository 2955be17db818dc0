/*
 * Keeps one settable module reference, null at first, which the finder hands back unchanged.
 */
import type { StockWebViewModule } from './types';

let module: StockWebViewModule | null = null;

export function findStockWebViewModule(): StockWebViewModule | null {
  return module;
}

export function setStockWebViewModule(next: StockWebViewModule | null): void {
  module = next;
}
