import { oneOf } from './values';

/** In the order in which finish selectors list them. */
export const UCARD_FINISHES = ['obsidian', 'titanium', 'champagne'] as const;
export type UCardFinish = (typeof UCARD_FINISHES)[number];

/** Physical cards always carry it. */
export const UCARD_STANDARD_FINISH: UCardFinish = 'obsidian';

export type UCardType = 'virtual' | 'physical';
const UCARD_LOCALES = ['zh-Hans', 'zh-Hant', 'en', 'vi', 'th'] as const;
export type UCardLocale = (typeof UCARD_LOCALES)[number];
export type UCardAsset = 'USDT' | 'USDC';

export const cardFinish = oneOf(UCARD_FINISHES);
export const cardType = oneOf<UCardType>(['virtual', 'physical']);
export const locale = oneOf(UCARD_LOCALES);
export const ucardAsset = oneOf<UCardAsset>(['USDT', 'USDC']);

/** Appearance, designs and their reviews exist only for such cards. */
export function supportsUCardCustomization(type: UCardType): boolean {
  return type === 'virtual';
}

/** As it is stored and sent: single blanks, upper case. */
export function normalizeUCardCustomName(text: string): string {
  return text.trim().replace(/\s+/g, ' ').toUpperCase();
}

export function customNameValid(text: string, maxLength: number): boolean {
  const name = normalizeUCardCustomName(text);
  return name.length <= maxLength && /^[A-Z\d ]*$/.test(name);
}
