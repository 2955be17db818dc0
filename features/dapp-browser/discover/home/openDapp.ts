import { router } from 'expo-router';
import { captureError } from '@/api/log/captureError';
import { isTrustedActivityOrigin } from '@/config/activityPages';
import { isBrowserDestinationAllowed } from '@/config/deploymentSwitches';
import { trackClientEvent } from '@/features/client-platform/trackClientEvent';
import { openAddress } from '@/platform/open-address/openAddress';
import { inBrowser } from '@/ui/navigation/inBrowser';
import { normalizeBrowserUrl } from '../../normalizeBrowserUrl';
import { buildMarudoDiscoverEntryUrl } from '../../rules/marudoDiscoverEntry';

/** Where on the discover tab a page was opened. */
export type OpenSource = 'manual' | 'recommended' | 'banner' | 'history';

interface Opening {
  url: string;
  source: OpenSource;
  /** Of the catalogue entry. */
  code?: string;
}

/** The address as the browser would open it; null for one that it refuses. */
export function resolveDestination(address: string): string | null {
  const url = normalizeBrowserUrl(address);
  return url && isBrowserDestinationAllowed(url) ? url : null;
}

/** Opens a page in the app's browser; one that may not be opened is ignored. */
export function openDappUrl(opening: Opening): void {
  const url = resolveDestination(opening.url);
  if (!url) return;
  recordOpening({ ...opening, url });
  router.push(inBrowser(buildMarudoDiscoverEntryUrl(url)));
}

/** Leaves the app for another one or for the system's browser. */
export function openOutside(opening: Opening, operation: string): void {
  recordOpening(opening);
  openAddress(opening.url).catch((error: unknown) =>
    captureError(error, { operation, code: opening.code }),
  );
}

function recordOpening({ url, source, code }: Opening): void {
  trackClientEvent(
    'dapp_opened',
    {
      source,
      destination_kind: isTrustedActivityOrigin(url) ? 'official' : 'external',
      dapp_code: safeCatalogCode(code),
    },
    true,
  );
}

/** Typed entries carry their address as code, and that is nobody's business. */
export function safeCatalogCode(code = ''): string {
  const isCode = /^[a-z\d][\w.:-]{0,63}$/i.test(code) && !/0x[\da-f]{40}/i.test(code);
  return isCode ? code : 'unknown';
}
