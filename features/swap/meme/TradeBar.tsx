/*
 * Offers a buy and a sell button, each opening the link prepared for it.
 */
import { router } from 'expo-router';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { ScreenFooterButton } from '@/ui/sheet/ScreenFooterButton';
import { Box } from '@/ui/toolkit/Box';
import { getWalletSessionActions } from '@/wallet/session/walletSession';
import type { buildMemeTradeHref } from '../rules/marketLinks';

/**
 * Null is taken out of the type, so the caller must have dealt with a missing link before it
 * renders the bar.
 */
type TradeHref = NonNullable<ReturnType<typeof buildMemeTradeHref>>;

/** To the swap page, with the token on its side. */
export function TradeBar({ buyHref, sellHref }: { buyHref: TradeHref; sellHref: TradeHref }) {
  const t = useT();
  const open = (href: TradeHref) => {
    // The network is selected before the push, so that the swap page doesn't open with the
    // previous one still selected.
    getWalletSessionActions().setSelectedNetwork(href.params.network);
    router.push(href);
  };
  return (
    <ScreenFooterButton>
      <Box className="flex-row gap-[12px]">
        <AppButton className="flex-1" text={t('meme.buy')} onPress={() => open(buyHref)} />
        <AppButton
          variant="outline"
          className="flex-1"
          text={t('meme.sell')}
          onPress={() => open(sellHref)}
        />
      </Box>
    </ScreenFooterButton>
  );
}
