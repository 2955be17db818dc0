/*
 * Lays out tokens as rows under two column heads, in the order in which they are given. A row has
 * symbol, market cap and turnover on the left, price and change on the right. A press hands the
 * contract to onOpen, so the caller decides where it leads.
 */
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import { StyleSheet } from 'react-native';
import { Numeric } from '@/ui/cards/Numeric';
import { useT } from '@/ui/i18n/t';
import { tokenSymbolMonogram } from '@/ui/icons/tokenSymbolMonogram';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { ChangeText } from './ChangeText';
import type { MemeToken } from './memeRecords';
import { compactUsd, formatMemePrice } from './memeTexts';

interface RankTableProps {
  tokens: readonly MemeToken[];
  onOpen: (contract: string) => void;
}

/**
 * The contract is the row key, so it must be unique within the tokens. An empty array would leave
 * the two heads standing alone; RankList avoids that by rendering the table only when there are
 * rows.
 */
export function RankTable({ tokens, onOpen }: RankTableProps) {
  const t = useT();
  return (
    <Box className="rounded-[16px] bg-brand-action-surface px-[14px]">
      <Box className="flex-row justify-between gap-[12px] py-[10px]">
        <ColumnHead text={t('meme.rankAssetColumn')} />
        <ColumnHead text={t('meme.rankQuoteColumn')} isRight />
      </Box>
      {tokens.map((token) => (
        <RankRow key={token.contract} token={token} onOpen={onOpen} />
      ))}
    </Box>
  );
}

/**
 * Both forms may shrink, so long labels share the width of the row.
 */
function ColumnHead({ text, isRight = false }: { text: string; isRight?: boolean }) {
  return (
    <Text
      className={
        isRight
          ? 'shrink text-right text-[11px] leading-[16px] text-fg-muted'
          : 'shrink text-[11px] leading-[16px] text-fg-muted'
      }
    >
      {text}
    </Text>
  );
}

function RankRow({ token, onOpen }: { token: MemeToken; onOpen: RankTableProps['onOpen'] }) {
  const brand = useBrandTokens();
  // The price, change, market cap and turnover can each be null. They go to the formatters as they
  // are, so a token with gaps still gets its row.
  const { contract, symbol, price, change_24h, market_cap, turnover_24h } = token;
  // A question mark fills the circle when the symbol yields no monogram. The circle is hidden from
  // screen readers, as the symbol follows as text. The right column is held to 45%, so a long
  // price can't push the symbol out.
  return (
    <Pressable
      testID={`meme-${contract}`}
      onPress={() => onOpen(contract)}
      className="min-h-[64px] flex-row items-center gap-[10px] py-[10px] active:opacity-70"
      style={{ borderTopWidth: StyleSheet.hairlineWidth, borderColor: brand.sheetBorder }}
    >
      <Box
        aria-hidden
        className="h-[36px] w-[36px] items-center justify-center rounded-full bg-brand-page-bg"
      >
        <Text className="font-semibold text-brand-accent">
          {tokenSymbolMonogram(symbol) ?? '?'}
        </Text>
      </Box>
      <Box className="min-w-0 flex-1">
        <Text numberOfLines={1} className="font-semibold text-fg-primary">
          {symbol}
        </Text>
        <Text numberOfLines={2} className="text-[12px] leading-[17px] text-fg-secondary">
          {`${compactUsd(market_cap)} · ${compactUsd(turnover_24h)}`}
        </Text>
      </Box>
      <Box className="max-w-[45%] items-end">
        <Numeric text={formatMemePrice(price)} weight="semibold" className="text-right" />
        <ChangeText change={change_24h} className="text-[12px] font-medium leading-[17px]" />
      </Box>
      <Icon as={ChevronRight} size="sm" className="text-fg-muted" />
    </Pressable>
  );
}
