import '@/ui/i18n/messages/tabs';
import { isPelvastraTestEnabled } from '@/features/stocks/stockBuild';
import { hasTabCode } from '@/frame/app-config/bottomTabs';
import { MARUDO_TRADING_TAB_CODE } from '@/frame/app-config/marudoTrading';
import { useDockWebviewTabs } from '@/frame/app-config/useDockWebviewTabs';
import { BottomTabWebview } from './BottomTabWebview';
import { TradeTabContent } from './TradeTabContent';

/** The first slot, which test builds of the stock mode head with their trading panel. */
export function TabSlot0() {
  const [tab] = useDockWebviewTabs();
  const isMarudoTrading = tab !== undefined && hasTabCode(tab, MARUDO_TRADING_TAB_CODE);
  return isMarudoTrading || !isPelvastraTestEnabled() ? (
    <BottomTabWebview slot={0} />
  ) : (
    <TradeTabContent />
  );
}
