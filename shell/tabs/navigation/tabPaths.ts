import { PELVASTRA_MODE_PATH } from '@/features/stocks/stockMode';

/** The messaging tabs, with the names of their routes inside the messaging area. */
const MESSAGE_TAB_ROUTES: ReadonlyMap<string, string> = new Map([
  ['/im', 'index'],
  ['/im/contacts', 'contacts'],
  ['/im/live', 'live'],
  ['/im/profile', 'profile'],
]);

const TAB_PATHS: ReadonlySet<string> = new Set([
  PELVASTRA_MODE_PATH,
  '/home',
  '/discover',
  '/config',
  '/marudo-preview',
  '/tab-slot-0',
  '/tab-slot-1',
  '/tab-slot-2',
  '/tab-slot-3',
  ...MESSAGE_TAB_ROUTES.keys(),
]);

/** Whether a path is a main screen, and not a page pushed over one. */
export function isTabPath(path: string): boolean {
  return TAB_PATHS.has(path);
}

export function isMessagePath(path: string): boolean {
  return path === '/im' || path.startsWith('/im/');
}

export function getMessageTabRoute(path: string): string | undefined {
  return MESSAGE_TAB_ROUTES.get(path);
}
