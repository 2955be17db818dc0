/*
 * Builds the trading tab that the app brings itself and recognises other entries that lead to the
 * same page. An entry is recognised by its code, or else by an https address whose host and path
 * both fit.
 */
import { devEnvConfig, productionEnvConfig } from '@/config/environmentRecords';
import { isMarudoStandaloneHost } from '@/config/makersHosts';
import { parseUrl } from '@/config/parseUrl';
import { type BottomTabConfig, normalizeTabCode } from './bottomTabs';

export const MARUDO_TRADING_TAB_CODE = 'marudo-swap';

/** The tab of the mining service's trading page, which the app has without the server. */
export function createMarudoTradingTab(title: string, miningUrl: string): BottomTabConfig {
  // The URL constructor throws on an address that isn't absolute. Setting a parameter replaces a
  // view that the address already has.
  const page = new URL(miningUrl);
  page.searchParams.set('view', 'trade');
  page.searchParams.set('embedded', '1');
  return {
    code: MARUDO_TRADING_TAB_CODE,
    title,
    iconName: 'arrow-left-right',
    iconUrl: '',
    activeIconUrl: '',
    pageUrl: page.href,
    openType: 'webview',
    sortOrder: 900,
  };
}

/** Whether a tab or a shortcut stands for that page. */
export function isMarudoTradingEntry(code: string, pageUrl = ''): boolean {
  if (normalizeTabCode(code) === MARUDO_TRADING_TAB_CODE) return true;
  const url = parseUrl(pageUrl);
  if (url?.protocol !== 'https:') return false;
  // "/trade/" becomes "/trade", while "/" would become empty and is put back.
  const path = url.pathname.replace(/\/+$/, '') || '/';
  const showsTrade = url.searchParams.get('view') === 'trade';
  if (isMarudoStandaloneHost(url.host)) {
    if (path === '/trade' || (path === '/' && showsTrade)) return true;
  } else if (!isActivityHost(url.host)) {
    return false;
  }
  // Standalone hosts get here too when neither of their short paths fitted.
  return path === '/marudo/trade' || (path === '/marudo' && showsTrade);
}

function isActivityHost(host: string): boolean {
  return [productionEnvConfig, devEnvConfig].some(
    ({ zantActivityBaseUrl }) => parseUrl(zantActivityBaseUrl)?.host === host,
  );
}
