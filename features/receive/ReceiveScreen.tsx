/*
 * Renders the page that shows the selected account's address for receiving. The session's account
 * and network pick one of three bodies: an empty state without an account, an activation card
 * while usePiActivation reports a status, and otherwise the card with the address. The activation
 * guide is rendered beside the body and opens from the activation card through state held by the
 * screen.
 */
import '@/ui/i18n/messages/assetHome';
import '@/ui/i18n/messages/receive';
import { useState } from 'react';
import { ScrollView } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { NetworkConfigs } from '@/config/networkConfigs';
import { HeaderNetworkSelector } from '@/features/send/HeaderNetworkSelector';
import { useT } from '@/ui/i18n/t';
import { useRouteText } from '@/ui/navigation/useRouteText';
import { getScreenBottomActionPaddingBottom } from '@/ui/sheet/bottomInsets';
import { useWalletSessionTokens } from '@/wallet/session/cacheReads';
import { useSelectedAccount } from '@/wallet/session/useSelectedAccount';
import { ReceiveCard } from './card/ReceiveCard';
import { ReceiveEmptyState } from './card/ReceiveEmptyState';
import { PiActivationGuide } from './PiActivationGuide';
import { PiWalletActivationCard } from './PiWalletActivationCard';
import { usePiActivation } from './usePiActivation';

/** Shows the selected account's address, so that others can pay into it. */
export function ReceiveScreen() {
  const t = useT();
  const insets = useSafeAreaInsets();
  const { selectedAccount, selectedNetwork } = useSelectedAccount();
  const tokenSymbol = useRequestedToken();
  const address = selectedAccount?.address;
  // Runs before the account is checked, since hooks must run on every render. Without an address
  // its status is null.
  const activation = usePiActivation(address, selectedNetwork);
  const [isGuideOpen, setIsGuideOpen] = useState(false);

  const renderBody = () => {
    // This check comes first because the address is read from the account without a guard further
    // down.
    if (!selectedAccount) return <ReceiveEmptyState />;
    if (activation.status) {
      return (
        <PiWalletActivationCard
          status={activation.status}
          refreshing={activation.refreshing}
          onOpenGuide={() => setIsGuideOpen(true)}
          onRefresh={activation.refresh}
        />
      );
    }
    return (
      <ReceiveCard
        address={selectedAccount.address}
        networkName={selectedNetwork ? NetworkConfigs[selectedNetwork].name : ''}
        tokenSymbol={tokenSymbol}
      />
    );
  };

  return (
    <ScrollView
      className="flex-1 bg-background-0"
      contentContainerClassName="grow px-[16px] pt-[12px]"
      contentContainerStyle={{ paddingBottom: getScreenBottomActionPaddingBottom(insets.bottom) }}
    >
      <HeaderNetworkSelector title={t('home.receive')} />
      {renderBody()}
      <PiActivationGuide
        address={address}
        isOpen={isGuideOpen}
        onClose={() => setIsGuideOpen(false)}
      />
    </ScrollView>
  );
}

/** The symbol that the route names. A link from outside could write anything above the address. */
function useRequestedToken(): string {
  const requested = useRouteText('tokenSymbol');
  // The route's text counts only if it equals the symbol of a session token letter for letter:
  // "usdt" doesn't pass for a token called "USDT".
  return useWalletSessionTokens().some(({ symbol }) => symbol === requested) ? requested : '';
}
