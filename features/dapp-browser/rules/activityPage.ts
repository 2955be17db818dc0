import { PRODUCTION_ACTIVITY_ORIGIN, TEST_ACTIVITY_ORIGIN } from '@/config/deployment';
import { parseUrl } from '@/config/parseUrl';

const ACTIVITY_HOSTS = [PRODUCTION_ACTIVITY_ORIGIN, TEST_ACTIVITY_ORIGIN].map(
  (origin) => parseUrl(origin)?.host,
);

/** Whether a host serves the maker's activity pages, in production or in tests. */
export function isActivityHost(host: string): boolean {
  return ACTIVITY_HOSTS.includes(host);
}

/** The path without slashes at its end; "/" for the root. */
export function trimmedPath({ pathname }: URL): string {
  return pathname.replace(/\/+$/, '') || '/';
}
