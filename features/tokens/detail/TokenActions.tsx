/*
 * Builds the row of buttons under a token's holdings. Send and receive are there for every token,
 * while market needs a contract address and swap depends on the token's network and identity.
 * Sending goes through the Pi gate, which also decides whether the activation guide at the bottom
 * is open.
 */
import { router } from 'expo-router';
import ArrowDownToLine from 'lucide-react-native/icons/arrow-down-to-line';
import ArrowLeftRight from 'lucide-react-native/icons/arrow-left-right';
import ChartCandlestick from 'lucide-react-native/icons/chart-candlestick';
import Send from 'lucide-react-native/icons/send';
import { PiActivationGuide } from '@/features/receive/PiActivationGuide';
import { usePiGate } from '@/features/receive/usePiGate';
import {
  setTokenSendFromAccount,
  setTokenSendNetwork,
  setTokenSendTransferToken,
} from '@/features/send/transferDraft';
import { buildSwapTokenHref, buildTokenMarketHref } from '@/features/swap/tokenLinks';
import { TicketAssetActions } from '@/features/ticket/TicketAssetActions';
import { useT } from '@/ui/i18n/t';
import type { TokenRow, WalletAccountRow } from '@/wallet/db/schema';
import { shouldShowTokenDetailSwapEntry } from './tokenDetail';

interface TokenActionsProps {
  token: TokenRow;
  account: WalletAccountRow;
  /** Null for a network's own coin. */
  contractAddress: string | null;
}

/** What the token and its network allow. */
export function TokenActions({ token, account, contractAddress }: TokenActionsProps) {
  const t = useT();
  const { network, address, symbol } = token;
  const piGate = usePiGate(account.address, network);

  // The draft gets its token, network and account before the push, so the address screen already
  // finds them when it opens. All of it sits inside the gate's callback: when the gate holds the
  // callback back, neither the draft nor the route changes.
  const send = piGate.onceActivated(() => {
    setTokenSendTransferToken(token);
    setTokenSendNetwork(network);
    setTokenSendFromAccount(account);
    router.push('/token/send-input-address');
  });

  // A network's own coin has no contract, so it gets null here and the market button is left out
  // below.
  const marketHref = contractAddress ? buildTokenMarketHref(network, contractAddress) : null;
  // The row stores is_native as a number, hence the comparison with 1 to get a boolean.
  const openSwap = () =>
    router.push(
      buildSwapTokenHref({
        network,
        tokenAddress: address,
        isNative: token.is_native === 1,
        symbol,
      }),
    );

  return (
    <>
      <TicketAssetActions
        equalWidth
        roundIcons
        actions={[
          { key: 'send', label: t('home.send'), icon: Send, onPress: send },
          {
            key: 'receive',
            label: t('home.receive'),
            icon: ArrowDownToLine,
            // The symbol comes from the chain and may hold any character.
            onPress: () => router.push({ pathname: '/receive', params: { tokenSymbol: symbol } }),
          },
          ...(marketHref
            ? [
                {
                  key: 'market',
                  label: t('meme.shortTitle'),
                  icon: ChartCandlestick,
                  // marketHref is a const, so the check above still rules out null when the button
                  // is pressed later.
                  onPress: () => router.push(marketHref),
                },
              ]
            : []),
          ...(shouldShowTokenDetailSwapEntry(token)
            ? [{ key: 'swap', label: t('home.swap'), icon: ArrowLeftRight, onPress: openSwap }]
            : []),
        ]}
      />
      <PiActivationGuide
        address={account.address}
        isOpen={piGate.isPiGuideOpen}
        onClose={() => piGate.setIsPiGuideOpen(false)}
      />
    </>
  );
}
