import { getEffectiveApiEnvConfig } from '@/config/environment';

/** The sibling service's pages; a developer's own activity site doesn't serve them. */
function getTessamundUrl(path: string): string {
  const site = getEffectiveApiEnvConfig().zantActivityBaseUrl.replace(/\/+$/, '');
  return `${site}/tessamund/${path}?embedded=1`;
}

export const getTessamundBoxPublicSaleUrl = () => getTessamundUrl('box/public-sale');
export const getTessamundGiftUrl = () => getTessamundUrl('gift');

/** The route that opens a page inside the app. */
export function inBrowser(url: string): string {
  return `/dapp-browser?url=${encodeURIComponent(url)}`;
}
