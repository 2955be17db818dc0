import { captureError } from '@/api/log/captureError';
import { CHART_MAKER_HOST } from '@/config/deployment';
import { parseUrl } from '@/config/parseUrl';
import { openAddress } from '@/platform/open-address/openAddress';
import type { PageRequest } from '@/platform/web-view/types';

/** The chart stays; only the link to the maker of its drawing library leads out of it. */
export function mayLoadInChart({ url }: PageRequest): boolean {
  if (url === 'about:blank') return true;
  const { protocol, host, pathname } = parseUrl(url) ?? {};
  if (protocol === 'https:' && host === CHART_MAKER_HOST && pathname === '/') {
    openAddress(`https://${CHART_MAKER_HOST}/`).catch((error) =>
      captureError(error, { module: 'financial-chart', action: 'openAttribution' }),
    );
  }
  return false;
}
