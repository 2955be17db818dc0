import '@/ui/i18n/messages/tabs';
import { TicketCheckoutScreen } from '@/features/ticket/TicketCheckoutScreen';
import { type BottomTabConfig, hasTabCode } from '@/frame/app-config/bottomTabs';
import { useDockWebviewTabs } from '@/frame/app-config/useDockWebviewTabs';
import { Box } from '@/ui/toolkit/Box';
import { useSelectedAccount } from '@/wallet/session/useSelectedAccount';
import { useBottomTabUrlOverride } from '@/wallet/store/useBottomTabUrlOverride';
import { Browser } from './Browser';

const TICKET_BOX_TAB_CODE = 'tessamund-box';

/** What the server, or the app itself, puts into a slot of the tab bar. */
export function BottomTabWebview({ slot }: { slot: number }) {
  const tab = useDockWebviewTabs()[slot];
  if (tab && hasTabCode(tab, TICKET_BOX_TAB_CODE)) return <TicketCheckoutScreen embedded />;
  return (
    <Box className="flex-1 bg-brand-page-bg">{tab ? <WebviewTabContent tab={tab} /> : null}</Box>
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
