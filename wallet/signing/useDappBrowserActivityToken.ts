/*
 * Selects a plain string, so other addresses' tokens cause no rerender.
 */
import { useBrowserStore } from './useBrowserStore';

/** `getActivityToken` for a component. */
export function useDappBrowserActivityToken(address: string): string {
  return useBrowserStore((state) => state.getActivityToken(address));
}
