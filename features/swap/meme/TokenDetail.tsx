/*
 * Puts together the view of one token: identity, price with its change, candles, metrics and,
 * where switched on, live trades. The token comes ready from the caller, while CandlePanel and
 * LiveTrades each read their own data by asset, so a failed read shows its message in that panel
 * and leaves the rest standing.
 */
import { type ReactNode, useState } from 'react';
import { Network } from '@/config/network';
import { NetworkConfigs } from '@/config/networkConfigs';
import { useT } from '@/ui/i18n/t';
import { TokenIcon } from '@/ui/icons/TokenIcon';
import { tokenSymbolMonogram } from '@/ui/icons/tokenSymbolMonogram';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { NATIVE_TOKEN_ADDRESS } from '@/wallet/format/tokenAddress';
import type { MemeAsset } from '../rules/memeAsset';
import { Choices } from '../screen/Choices';
import { ChangeText } from './ChangeText';
import { LiveTrades } from './LiveTrades';
import { LoadMessage } from './LoadMessage';
import { MemeCandleChart } from './MemeCandleChart';
import {
  MEME_CANDLE_PERIODS,
  MEME_EXTENDED_CANDLE_PERIODS,
  type MemeCandlePeriod,
  type MemeToken,
} from './memeRecords';
import { getMemeCandles } from './memeService';
import { formatMemePrice } from './memeTexts';
import { TokenMetrics } from './TokenMetrics';
import { useMemeRead } from './useMemeRead';

interface TokenDetailProps {
  asset: MemeAsset;
  token: MemeToken;
  liveTrades: boolean;
  /**
   * Gives the candle panel the extended list of periods, and is passed on with its read.
   */
  extendedCandles: boolean;
  /** The wrapped coin stands in for the network's own. */
  nativeReference: boolean;
}

export function TokenDetail(props: TokenDetailProps) {
  const { asset, token, liveTrades, extendedCandles, nativeReference } = props;
  // The market cap is left out for a native reference, because the figure belongs to the wrapped
  // token while the view carries the network coin's symbol.
  return (
    <Box className="gap-[14px]">
      <Identity token={token} nativeReference={nativeReference} />
      <Box className="flex-row flex-wrap items-center gap-[10px]">
        <Text selectable className="text-[28px] font-bold leading-[36px] text-fg-primary">
          {formatMemePrice(token.price)}
        </Text>
        <Tag>
          <ChangeText
            change={token.change_24h}
            suffix=" · 24h"
            className="text-[12px] font-semibold leading-[17px]"
          />
        </Tag>
      </Box>
      <CandlePanel asset={asset} isExtended={extendedCandles} />
      <TokenMetrics token={token} hasMarketCap={!nativeReference} />
      {liveTrades ? <LiveTrades asset={asset} symbol={token.symbol} /> : null}
    </Box>
  );
}

function Identity({ token, nativeReference }: Pick<TokenDetailProps, 'token' | 'nativeReference'>) {
  const t = useT();
  // A chain other than sol is taken as BSC, which holds while bnb and sol are the two chains there
  // are; a third would need its own case.
  const network = token.chain === 'sol' ? Network.SOLANA : Network.BSC;
  const { name, symbol: nativeSymbol } = NetworkConfigs[network];
  // A reference goes by the network's symbol; the token's own steps in if the network's is empty.
  const symbol = (nativeReference && nativeSymbol) || token.symbol;
  // The icon follows the same switch: a reference uses NATIVE_TOKEN_ADDRESS and drops the network
  // mark. The second line then names the wrapped token in place of the token's name, so the user
  // can tell whose price is shown.
  return (
    <Box className="flex-row items-center gap-[12px]">
      <TokenIcon
        network={network}
        address={nativeReference ? NATIVE_TOKEN_ADDRESS : token.contract}
        size={40}
        fallbackLabel={tokenSymbolMonogram(symbol)}
        showNetworkIcon={!nativeReference}
      />
      <Box className="min-w-0 flex-1">
        <Text className="text-[17px] font-bold leading-[23px] text-fg-primary">{symbol}</Text>
        <Text numberOfLines={2} className="text-[12px] leading-[17px] text-fg-secondary">
          {nativeReference ? t('meme.wrappedReference', { symbol: token.symbol }) : token.name}
        </Text>
      </Box>
      <Tag>
        <Text className="text-[12px] leading-[17px] text-fg-secondary">{name}</Text>
      </Tag>
    </Box>
  );
}

function Tag({ children }: { children: ReactNode }) {
  return <Box className="rounded-full bg-brand-action-surface px-[10px] py-[5px]">{children}</Box>;
}

function CandlePanel({ asset, isExtended }: { asset: MemeAsset; isExtended: boolean }) {
  const [period, setPeriod] = useState<MemeCandlePeriod>('1h');
  const { chain, contract } = asset;
  // The period is part of the key, so each choice of period is a read of its own.
  const candles = useMemeRead(`${chain}:${contract}:${period}`, ({ requireCurrent }) =>
    getMemeCandles(asset, period, { requireCurrent }, isExtended),
  );
  const periods = isExtended ? MEME_EXTENDED_CANDLE_PERIODS : MEME_CANDLE_PERIODS;
  // Data goes before loading and error, so candles stay up for as long as they are set. The length
  // test also keeps the chart's need for at least one item. Its key remounts it on a new period,
  // which drops a selected time from the old series. In the other branch, defined data can only be
  // an empty array, which gets the empty text.
  return (
    <Box className="gap-[12px] rounded-[16px] bg-brand-action-surface p-[12px]">
      <Choices
        options={periods.map((id) => ({ id, label: id }))}
        value={period}
        onChange={setPeriod}
      />
      <Box className="min-h-[270px] justify-center">
        {candles.data?.length ? (
          <MemeCandleChart key={period} items={candles.data} period={period} />
        ) : (
          <LoadMessage
            loading={candles.loading}
            error={candles.error}
            retry={candles.run}
            empty={candles.data !== undefined}
          />
        )}
      </Box>
    </Box>
  );
}
