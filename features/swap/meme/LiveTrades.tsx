/*
 * Reads a sample of trades for one asset and lists it under the time span it covers. useMemeRead
 * holds the state of the read, and both the button and the retry of LoadMessage call its run.
 * Sample draws the span and hands each trade to Trade.
 */
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import type { MemeAsset } from '../rules/memeAsset';
import { SwapDetailRow } from '../screen/SwapDetailRow';
import { LoadMessage } from './LoadMessage';
import type { MemeTrade, MemeTradeSample } from './memeRecords';
import { getMemeTrades } from './memeService';
import { formatTimeOfDay } from './memeTexts';
import { useMemeRead } from './useMemeRead';

interface LiveTradesProps {
  asset: MemeAsset;
  symbol: string;
}

/** The newest trades, when the user asks for them. */
export function LiveTrades({ asset, symbol }: LiveTradesProps) {
  const t = useT();
  // The key joins chain and contract, so the same contract text on another chain gives another
  // key.
  const sample = useMemeRead(
    `${asset.chain}:${asset.contract}`,
    ({ requireCurrent }) => getMemeTrades(asset, { requireCurrent }),
    false,
  );
  // The button shows that a read is under way, so LoadMessage is told false and adds no second
  // spinner. While data is undefined, neither the empty text nor Sample appears.
  return (
    <Box className="gap-[12px] rounded-[16px] bg-brand-action-surface p-[14px]">
      <Text accessibilityRole="header" className="font-semibold text-fg-primary">
        {t('meme.trades')}
      </Text>
      <Text className="text-[12px] leading-[17px] text-fg-secondary">{t('meme.liveOnly')}</Text>
      <AppButton
        variant="outline"
        size="sm"
        text={t('meme.sample')}
        loading={sample.loading}
        onPress={sample.run}
      />
      <LoadMessage
        loading={false}
        error={sample.error}
        retry={sample.run}
        empty={sample.data?.trades.length === 0}
      />
      {sample.data ? <Sample sample={sample.data} symbol={symbol} /> : null}
    </Box>
  );
}

function Sample({ sample, symbol }: { sample: MemeTradeSample; symbol: string }) {
  const { from, to, trades } = sample;
  // The row key joins hash and index, which keeps two trades of the same transaction apart.
  return (
    <>
      <Text className="text-[12px] leading-[17px] text-fg-secondary">
        {`${formatTimeOfDay(Date.parse(from))} – ${formatTimeOfDay(Date.parse(to))}`}
      </Text>
      {trades.map((trade) => (
        <Trade key={`${trade.txHash}:${trade.index}`} trade={trade} symbol={symbol} />
      ))}
    </>
  );
}

function Trade({ trade, symbol }: { trade: MemeTrade; symbol: string }) {
  const t = useT();
  const { timestamp, side, amount, price, txHash } = trade;
  // The timestamp counts seconds while formatTimeOfDay is given milliseconds, so 1700000000
  // becomes 1700000000000.
  return (
    <Box className="gap-[2px]">
      <SwapDetailRow
        label={`${formatTimeOfDay(timestamp * 1000)} · ${t(`meme.${side}`)}`}
        value={`${amount} ${symbol} · $${price}`}
      />
      <Text
        selectable
        numberOfLines={1}
        ellipsizeMode="middle"
        className="text-[11px] leading-[16px] text-fg-muted"
      >
        {txHash}
      </Text>
    </Box>
  );
}
