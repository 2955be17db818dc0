import { createToyTranslation } from './createToyTranslation';
import type { Translation } from './types';

/** The journeys and the developer's console take the Wi-Fi away: `zantTranslation = { hasWifi: false }`. */
const settings = globalThis as { zantTranslation?: { hasWifi: boolean } };

const toy = createToyTranslation(() => settings.zantTranslation?.hasWifi ?? true);

export function findTranslation(): Translation | null {
  return toy;
}
