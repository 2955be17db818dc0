import '@/ui/i18n/messages/tabs';
import { type BottomTabConfig, hasTabCode } from '@/frame/app-config/bottomTabs';
import { useDockWebviewTabs } from '@/frame/app-config/useDockWebviewTabs';
import { laterScreen } from '@/frame/laterScreen';
import { Box } from '@/ui/toolkit/Box';
import { useSelectedAccount } from '@/wallet/session/useSelectedAccount';
import { useBottomTabUrlOverride } from '@/wallet/store/useBottomTabUrlOverride';
import { Browser } from './Browser';

const TICKET_BOX_TAB_CODE = 'tessamund-box';

/** Few have this tab, so the app's start doesn't load it. */
const TicketCheckoutScreen = laterScreen(
  async () => (await import('@/features/ticket/TicketCheckoutScreen')).TicketCheckoutScreen,
);

/** What the server, or the app itself, puts into a slot of the tab bar. */
export function BottomTabWebview({ slot }: { slot: number }) {
  const tab = useDockWebviewTabs()[slot];
  const isCheckout = tab !== undefined && hasTabCode(tab, TICKET_BOX_TAB_CODE);
  return (
    <Box className="flex-1 bg-brand-page-bg">
      {isCheckout ? <TicketCheckoutScreen embedded /> : null}
      {tab && !isCheckout ? <WebviewTabContent tab={tab} /> : null}
    </Box>
  );
}

function WebviewTabContent({ tab }: { tab: BottomTabConfig }) {
  const override = useBottomTabUrlOverride(tab.code);
  const address = useSelectedAccount().selectedAccount?.address ?? '';
  const uri = override ?? tab.pageUrl;
  return (
    <Browser
      // A page must not carry on for another account.
      key={`${tab.code}:${address}:${uri}`}
      uri={uri}
      isDeveloperPage={override !== undefined}
    />
  );
}
