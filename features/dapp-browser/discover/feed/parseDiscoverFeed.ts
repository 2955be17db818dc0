import { isRecord } from '@/api/isRecord';
import type { DiscoverBanner, DiscoverCategory, DiscoverFeed, DiscoverItem } from '../discoverFeed';

/** Leaves out what can't be shown or opened: one bad entry must not cost the others. */
export function parseDiscoverFeed(data: unknown): DiscoverFeed {
  const { banners, categories, items } = isRecord(data) ? data : {};
  return {
    banners: parseList(banners, parseBanner),
    categories: parseList(categories, parseCategory),
    items: parseList(items, parseItem),
  };
}

function parseList<T>(value: unknown, parse: (entry: Record<string, unknown>) => T | null): T[] {
  const entries = Array.isArray(value) ? value.filter(isRecord) : [];
  return entries.map(parse).filter((entry): entry is T => entry !== null);
}

function parseBanner(entry: Record<string, unknown>): DiscoverBanner | null {
  const banner = {
    code: text(entry.code),
    title: text(entry.title) || undefined,
    subtitle: text(entry.subtitle) || undefined,
    imageUrl: text(entry.imageUrl),
    targetUrl: text(entry.targetUrl),
    openType: text(entry.openType),
    sortOrder: typeof entry.sortOrder === 'number' ? entry.sortOrder : 0,
  };
  return isFilled(banner.code, banner.targetUrl) ? banner : null;
}

function parseCategory(entry: Record<string, unknown>): DiscoverCategory | null {
  const category = { code: text(entry.code), name: text(entry.name) };
  return isFilled(category.code, category.name) ? category : null;
}

function parseItem(entry: Record<string, unknown>): DiscoverItem | null {
  const item = {
    code: text(entry.code),
    name: text(entry.name),
    description: text(entry.description),
    iconUrl: text(entry.iconUrl),
    launchUrl: text(entry.launchUrl),
    categoryCode: text(entry.categoryCode),
  };
  return isFilled(item.code, item.name, item.launchUrl) ? item : null;
}

function text(value: unknown): string {
  return typeof value === 'string' ? value : '';
}

function isFilled(...texts: string[]): boolean {
  return texts.every((value) => value.trim() !== '');
}
