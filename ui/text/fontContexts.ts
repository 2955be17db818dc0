import { createContext, use } from 'react';
import type { FontWeightPreference } from '@/config/preferences';

export const FontScaleContext = createContext(1);
export const FontWeightContext = createContext<FontWeightPreference>('standard');
/** Points added to every size before scaling; a negative number makes a denser screen. */
export const FontSizeOffsetContext = createContext(0);

export function useFontScale(): number {
  return use(FontScaleContext);
}

export function useFontWeightPreference(): FontWeightPreference {
  return use(FontWeightContext);
}

export function useFontSizeOffset(): number {
  return use(FontSizeOffsetContext);
}
