import { getEffectiveApiEnvConfig } from '@/config/environment';

/** The sibling service's pages; a developer's own activity site doesn't serve them. */
function getTessamundUrl(path: string): string {
  const site = getEffectiveApiEnvConfig().zantActivityBaseUrl.replace(/\/+$/, '');
  return `${site}/tessamund/${path}?embedded=1`;
}

export const getTessamundBoxPublicSaleUrl = () => getTessamundUrl('box/public-sale');
export const getTessamundGiftUrl = () => getTessamundUrl('gift');
