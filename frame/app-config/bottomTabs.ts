import { isRecord } from '@/api/isRecord';

/** A web page that the server puts into the tab bar. */
export interface BottomTabConfig {
  code: string;
  title: string;
  iconName: string;
  iconUrl: string;
  activeIconUrl: string;
  pageUrl: string;
  openType: string;
  /** The largest comes first. */
  sortOrder: number;
}

/** Leaves out what isn't a tab: one bad record must not cost the others. */
export function parseBottomTabs(list: readonly unknown[]): BottomTabConfig[] {
  return list.flatMap(parseBottomTab).sort((one, other) => other.sortOrder - one.sortOrder);
}

function parseBottomTab(value: unknown): BottomTabConfig[] {
  if (!isRecord(value)) return [];
  const { code, title, pageUrl, sortOrder } = value;
  if (typeof code !== 'string' || typeof title !== 'string' || typeof pageUrl !== 'string') {
    return [];
  }
  if (typeof sortOrder !== 'number' || !Number.isFinite(sortOrder)) return [];
  return [
    {
      code,
      title,
      iconName: textOrEmpty(value.iconName),
      iconUrl: textOrEmpty(value.iconUrl),
      activeIconUrl: textOrEmpty(value.activeIconUrl),
      pageUrl,
      openType: textOrEmpty(value.openType),
      sortOrder,
    },
  ];
}

function textOrEmpty(value: unknown): string {
  return typeof value === 'string' ? value : '';
}

export function hasTabCode({ code }: BottomTabConfig, expected: string): boolean {
  return normalizeTabCode(code) === expected;
}

export function normalizeTabCode(code: string): string {
  return code.trim().toLowerCase();
}
