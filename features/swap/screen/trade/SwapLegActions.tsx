/*
 * Offers the ways out of the swap screen for one token: adding it to the assets and opening its
 * market. Both go through the router, and both depend on a market link that is built from the
 * network and the token.
 */
import { router } from 'expo-router';
import ChartNoAxesCombined from 'lucide-react-native/icons/chart-no-axes-combined';
import Plus from 'lucide-react-native/icons/plus';
import type { Network } from '@/config/network';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { buildSwapLegMarketHref } from '../../rules/marketLinks';
import type { SwapToken } from '../../service/swapRecords';

interface SwapLegActionsProps {
  token: SwapToken | null;
  network: Network | null;
  canAdd: boolean;
}

/** What else can be done with a token that has a market. */
export function SwapLegActions({ token, network, canAdd }: SwapLegActionsProps) {
  const t = useT();
  // Stays null while the token or the network is missing, so the link is built only with both
  // present.
  const marketHref =
    token && network && buildSwapLegMarketHref(network, token.address, token.isNative);
  // Without a link the add button goes too, even if `canAdd` is true. The token is tested again so
  // that its type is no longer nullable below.
  if (!token || !marketHref) return null;
  // Used twice, as the visible text and as the label for screen readers; the visible one may be
  // cut to a single line.
  const marketLabel = t('nativeSwap.tokenMarket', { symbol: token.symbol });
  // Route parameters are texts, hence '1' as the flag that tells the add screen where the user
  // came from.
  return (
    <Box className="min-w-0 shrink flex-row items-center gap-[8px]">
      {canAdd ? (
        <Pressable
          accessibilityLabel={t('nativeSwap.addToAssets')}
          hitSlop={8}
          onPress={() =>
            router.push({
              pathname: '/token/add',
              params: { contractAddress: token.address, fromSwap: '1' },
            })
          }
          className="h-[28px] w-[28px] items-center justify-center rounded-full bg-brand-page-bg active:opacity-70"
        >
          <Icon as={Plus} size="sm" className="text-brand-accent" />
        </Pressable>
      ) : null}
      <Pressable
        accessibilityLabel={marketLabel}
        hitSlop={8}
        onPress={() => router.push(marketHref)}
        className="min-h-[28px] min-w-0 shrink flex-row items-center gap-[5px] rounded-full bg-brand-page-bg px-[10px] active:opacity-70"
      >
        <Icon as={ChartNoAxesCombined} size={13} className="text-brand-accent" />
        <Text numberOfLines={1} className="shrink text-[11px] font-medium leading-[16px]">
          {marketLabel}
        </Text>
      </Pressable>
    </Box>
  );
}
