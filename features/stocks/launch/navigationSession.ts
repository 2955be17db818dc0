import { clock } from '@/platform/clock/clock';
import { hasLaunchParameters, parseHttpsUrl, parseLaunchUrl, withLaunchTicket } from './launchUrl';
import type { PelvastraLaunch, PelvastraLaunchTicket } from './types';

const RENEWAL_MS = 30_000;

export interface PelvastraNavigationSession {
  /** Lets the current page load once more with a new ticket; false while another one is awaited. */
  expectRenewal: (pageUrl: string, ticket: PelvastraLaunchTicket) => boolean;
  /** The page has signed in: no renewal is awaited any longer. */
  confirmSession: () => void;
  /** Whether a navigation may start; the platform may not tell whether it is the page's own. */
  shouldStart: (url: string, isTopFrame: boolean | undefined) => boolean;
  /** Whether a load that has started may go on. */
  started: (url: string) => boolean;
}

/**
 * Keeps the page to the stock service and its ticket to one load: first the launch address, then
 * pages of the same origin without a ticket.
 */
export function createPelvastraNavigationSession(
  launch: PelvastraLaunch,
): PelvastraNavigationSession {
  let isRequested = false;
  let hasStarted = false;
  let renewal: { url: string; expires: number; isRequested: boolean } | null = null;

  const findRenewal = (url: string) => {
    if (renewal && renewal.expires <= clock.now()) renewal = null;
    return renewal && parseHttpsUrl(url)?.href === renewal.url ? renewal : null;
  };

  return {
    expectRenewal: (pageUrl, ticket) => {
      const isAwaited = renewal !== null && renewal.expires > clock.now();
      if (!hasStarted || isAwaited || !allowsPelvastraNavigation(pageUrl, launch)) return false;
      const url = withLaunchTicket(pageUrl, ticket);
      renewal = { url, expires: clock.now() + RENEWAL_MS, isRequested: false };
      return true;
    },
    confirmSession: () => {
      renewal = null;
    },
    shouldStart: (url, isTopFrame) => {
      if (isTopFrame !== false) {
        if (!isRequested && !hasStarted && isLaunchAddress(url, launch)) {
          isRequested = true;
          return true;
        }
        const renewed = findRenewal(url);
        if (renewed && !renewed.isRequested) {
          renewed.isRequested = true;
          return true;
        }
      }
      return (isRequested || hasStarted) && allowsPelvastraNavigation(url, launch);
    },
    started: (url) => {
      if (hasStarted) {
        if (!findRenewal(url)) return allowsPelvastraNavigation(url, launch);
        renewal = null;
        return true;
      }
      const isAllowed =
        isLaunchAddress(url, launch) || (isRequested && allowsPelvastraNavigation(url, launch));
      hasStarted ||= isAllowed;
      return isAllowed;
    },
  };
}

/** Pages of the launch's origin that carry no ticket, not even in a route kept in the fragment. */
export function allowsPelvastraNavigation(address: string, launch: PelvastraLaunch): boolean {
  const url = parseHttpsUrl(address);
  if (url?.origin !== launch.origin) return false;
  const fragmentQuery = url.hash.slice(1).split('?').at(-1);
  return (
    !hasLaunchParameters(url.searchParams) &&
    !hasLaunchParameters(new URLSearchParams(fragmentQuery))
  );
}

export function isPelvastraOrigin(address: string, origin: string): boolean {
  return parseHttpsUrl(address)?.origin === origin;
}

function isLaunchAddress(address: string, launch: PelvastraLaunch): boolean {
  const [url, own] = [parseLaunchUrl(address), parseLaunchUrl(launch.uri)];
  return (
    url !== null &&
    url.origin === own?.origin &&
    url.pathname === own.pathname &&
    url.searchParams.toString() === own.searchParams.toString()
  );
}
