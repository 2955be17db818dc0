import { PELVASTRA_MODE_PATH } from '@/features/stocks/stockMode';
import { isMessagePath, isTabPath } from './tabPaths';

export interface TabHistory {
  /** The tab in sight, or the one that a pushed page lies on. */
  tabPath: string;
  /** Where each mode was left. */
  wallet: string;
  social: string;
}

export const INITIAL_TAB_HISTORY: TabHistory = { tabPath: '/home', wallet: '/home', social: '/im' };

/** Gives the same record unless the path changes something. */
export function followPath(history: TabHistory, path: string, hasStocks: boolean): TabHistory {
  const isStocks = path === PELVASTRA_MODE_PATH;
  const isTab = isTabPath(path);
  const isMessage = isMessagePath(path);
  if (path === history.tabPath || !(isTab || isMessage) || (isStocks && !hasStocks)) return history;
  const next = { ...history, tabPath: path };
  if (isTab && !isStocks) next[isMessage ? 'social' : 'wallet'] = path;
  return next;
}
