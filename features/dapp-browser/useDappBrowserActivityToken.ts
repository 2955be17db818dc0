import { getActivityToken } from './getActivityToken';

/** `getActivityToken` for a component. */
export function useDappBrowserActivityToken(address: string): string {
  return getActivityToken(address);
}
