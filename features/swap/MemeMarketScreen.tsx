/*
 * Shows either the ranked lists or one token, depending on the route's chain and contract.
 * Capabilities are read first, and until they arrive enabled nothing but the load message is
 * rendered. A contract that fits its chain then starts the token read, whose result feeds the
 * detail view and decides whether the trade bar appears. A contract that does not fit ends in a
 * message without a token request.
 */
import { isSameHex } from '@/wallet/evm/isSameHex';
import '@/ui/i18n/messages/meme';
import '@/ui/i18n/messages/tokens';
import { useT } from '@/ui/i18n/t';
import { useRouteText } from '@/ui/navigation/useRouteText';
import { SecondPageShell } from '@/ui/page/SecondPageShell';
import { Text } from '@/ui/text/Text';
import { BSC_CORE_MARKET } from '@/wallet/cache/bscCoreMarket';
import { LoadMessage } from './meme/LoadMessage';
import { getMemeCapabilities, getMemeToken } from './meme/memeService';
import { RankList } from './meme/RankList';
import { TokenDetail } from './meme/TokenDetail';
import { TradeBar } from './meme/TradeBar';
import { useMemeRead } from './meme/useMemeRead';
import { buildMemeTradeHref } from './rules/marketLinks';
import { parseMemeAsset } from './rules/memeAsset';

/** The market of meme tokens: its lists, or the one token that the route names. */
export function MemeMarketScreen() {
  const t = useT();
  const chain = useRouteText('chain');
  const contract = useRouteText('contract');
  const asset = parseMemeAsset(chain, contract);
  const capabilities = useMemeRead('capabilities', getMemeCapabilities);
  // Null while loading, after a failure without data and when the market is closed; the token read
  // and each part of the page below the first message depend on it.
  const market = capabilities.data?.enabled ? capabilities.data : null;
  // A null key keeps the read from starting. The key holds chain and contract, so a route change
  // to another token counts as another read.
  const token = useMemeRead(
    market && asset ? `${asset.chain}:${asset.contract}` : null,
    async ({ requireCurrent }) => asset && getMemeToken(asset, { requireCurrent }),
  );
  // The hook stands first in the condition so that it runs on every render; behind `&&` it could
  // be skipped, which breaks React's hook order. The flag needs both the `native` reference and
  // the wrapped coin's contract, so the parameter has no effect on other tokens.
  const nativeReference =
    useRouteText('reference') === 'native' && isSameHex(asset?.contract, BSC_CORE_MARKET.wbnb);
  const canTrade = asset && token.data && !nativeReference;
  // A falsy `canTrade` passes straight through, and the bar below is shown only when both links
  // exist.
  const buyHref = canTrade && buildMemeTradeHref(asset, 'buy');
  const sellHref = canTrade && buildMemeTradeHref(asset, 'sell');

  return (
    <SecondPageShell
      title={t(asset ? 'meme.shortTitle' : 'meme.title')}
      bottomContent={
        buyHref && sellHref ? <TradeBar buyHref={buyHref} sellHref={sellHref} /> : null
      }
    >
      <LoadMessage
        loading={capabilities.loading}
        error={capabilities.error || capabilities.data?.enabled === false}
        retry={capabilities.run}
      />
      {market && !contract ? <RankList initialChain={chain === 'sol' ? 'sol' : 'bnb'} /> : null}
      {market && contract && !asset ? (
        <Text className="text-center text-fg-secondary">{t('meme.unavailable')}</Text>
      ) : null}
      {market && asset ? (
        <LoadMessage loading={token.loading} error={token.error} retry={token.run} />
      ) : null}
      {market && asset && token.data ? (
        <TokenDetail
          key={`${asset.chain}:${asset.contract}`}
          asset={asset}
          token={token.data}
          liveTrades={market.liveTrades}
          extendedCandles={market.extendedCandles}
          nativeReference={nativeReference}
        />
      ) : null}
    </SecondPageShell>
  );
}
