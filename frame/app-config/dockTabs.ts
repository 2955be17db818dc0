import { parseUrl } from '@/config/parseUrl';
import { type BottomTabConfig, hasTabCode, normalizeTabCode } from './bottomTabs';
import { isMarudoTradingEntry, MARUDO_TRADING_TAB_CODE } from './marudoTrading';

/** How many web pages the tab bar shows. */
export const DOCK_WEBVIEW_SLOT_COUNT = 3;

const TICKET_TRADING_TAB_CODE = 'ticket-trade';

/** Features that have tabs or entries of their own. */
const CODES_OUTSIDE_DOCK: readonly string[] = [
  'im',
  'key-trade',
  'trade',
  'discover',
  TICKET_TRADING_TAB_CODE,
];
const MESSAGES_ICON = 'message-circle-more';

function selectDockWebviewTabs(tabs: readonly BottomTabConfig[]): BottomTabConfig[] {
  return tabs.filter(
    ({ code, iconName }) =>
      !CODES_OUTSIDE_DOCK.includes(normalizeTabCode(code)) && iconName !== MESSAGES_ICON,
  );
}

/** What fills the slots of the tab bar; without a trading tab, none that trades there either. */
export function buildDockWebviewTabs(
  tabs: readonly BottomTabConfig[],
  marudoTradingTab: BottomTabConfig | null,
): BottomTabConfig[] {
  const dockTabs = selectDockWebviewTabs(tabs);
  if (!marudoTradingTab) {
    return dockTabs.filter(({ code, pageUrl }) => !isMarudoTradingEntry(code, pageUrl));
  }
  return [marudoTradingTab, ...dockTabs.filter((tab) => !hasTabCode(tab, MARUDO_TRADING_TAB_CODE))];
}

/** The slot that trades Tickets, for whoever wants to open it. */
export function findTicketTradingSlot(tabs: readonly BottomTabConfig[]): number | null {
  const slot = tabs
    .slice(0, DOCK_WEBVIEW_SLOT_COUNT)
    .findIndex((tab) => hasTabCode(tab, TICKET_TRADING_TAB_CODE) && isWebPage(tab.pageUrl));
  return slot === -1 ? null : slot;
}

function isWebPage(address: string): boolean {
  return ['https:', 'http:'].includes(parseUrl(address)?.protocol ?? '');
}
