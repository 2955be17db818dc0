/*
 * Checks an unknown answer before its live categories are used. The answer as a whole is judged
 * first, then each category in turn, and a single bad one makes the parser throw, so callers get a
 * complete configuration or none. The name picker takes its input from categories that have
 * passed.
 */
import { isRecord } from '@/api/isRecord';

export interface ImLiveCategory {
  readonly id: string;
  readonly nameZh: string;
  readonly nameEn: string;
}

export interface ImLiveMetadataConfig {
  readonly enabled: boolean;
  readonly categories: readonly ImLiveCategory[];
}

export const NO_LIVE_CATEGORIES: ImLiveMetadataConfig = { enabled: false, categories: [] };

const MAX_CATEGORIES = 30;
const MAX_NAME = 40;
const ID = /^[a-z][a-z0-9-]{0,31}$/;

export function parseImLiveMetadataConfig(answer: unknown): ImLiveMetadataConfig {
  const { enabled, categories } = isRecord(answer) ? answer : {};
  // An enabled configuration needs at least one category, while a disabled one may come with an
  // empty list.
  const isValid =
    typeof enabled === 'boolean' &&
    Array.isArray(categories) &&
    categories.length <= MAX_CATEGORIES &&
    (!enabled || categories.length > 0);
  if (!isValid) throw new Error('Invalid live category configuration');
  const ids = new Set<unknown>();
  const isCategory = (category: unknown) => {
    // Ids gather in the set as the list is walked, so the second category of two with one id
    // fails.
    if (!isRecord(category) || ids.has(category.id)) return false;
    ids.add(category.id);
    const { id, nameZh, nameEn } = category;
    return typeof id === 'string' && ID.test(id) && isName(nameZh) && isName(nameEn);
  };
  if (!categories.every(isCategory)) throw new Error('Invalid live category');
  return { enabled, categories };
}

export function liveCategoryName({ nameZh, nameEn }: ImLiveCategory, language: string): string {
  return language.startsWith('zh') ? nameZh : nameEn;
}

function isName(value: unknown): boolean {
  // Counted in code points, so an emoji outside the basic plane takes one of the 40 places, not
  // two.
  return typeof value === 'string' && value.trim() !== '' && Array.from(value).length <= MAX_NAME;
}
