import { toLocalAddress } from '@/platform/local-sites/localSites';
import type { OpenAddress } from './types';

/** Opens a tab. Links of other apps find none, as on a phone without them. */
export const openAddress: OpenAddress = async (url) => {
  if (!/^(https?|mailto|tel):/i.test(url)) throw new Error('ADDRESS_NOT_OPENED');
  const local = toLocalAddress(url);
  // Only the stand-in's pages may reach back, with the links they would open in the app.
  window.open(local, '_blank', local === url ? 'noopener' : '');
};
