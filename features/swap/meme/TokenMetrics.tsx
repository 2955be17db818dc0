/*
 * Shows turnover, market cap and liquidity side by side, with the contract and its copy button
 * below. Metric formats the figures and takes null as well. ContractLine holds the only state, the
 * mark that a copy has succeeded.
 */
import Check from 'lucide-react-native/icons/check';
import Copy from 'lucide-react-native/icons/copy';
import { useState } from 'react';
import { captureError } from '@/api/log/captureError';
import { clipboard } from '@/platform/clipboard/clipboard';
import { Numeric } from '@/ui/cards/Numeric';
import { formatAddress } from '@/ui/format/formatAddress';
import { useLanguage, useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import type { MemeToken } from './memeRecords';
import { compactUsd } from './memeTexts';

interface TokenMetricsProps {
  token: MemeToken;
  /**
   * False drops the middle cell, and the other two widen to fill the row.
   */
  hasMarketCap: boolean;
}

export function TokenMetrics({ token, hasMarketCap }: TokenMetricsProps) {
  const t = useT();
  return (
    <Box className="gap-[14px] rounded-[16px] bg-brand-action-surface p-[14px]">
      <Box className="flex-row gap-[12px]">
        <Metric label={t('meme.volume24h')} value={token.turnover_24h} />
        {hasMarketCap ? <Metric label={t('meme.marketCap')} value={token.market_cap} /> : null}
        <Metric label={t('meme.liquidity')} value={token.liquidity} />
      </Box>
      <ContractLine contract={token.contract} />
    </Box>
  );
}

function Metric({ label, value }: { label: string; value: number | null }) {
  // The figure stays on one line and may shrink to 82% of its size to fit. useLanguage is a hook
  // although it sits inside the JSX, so it must not move into a condition.
  return (
    <Box className="min-w-0 flex-1 gap-[2px]">
      <Text className="text-[11px] leading-[16px] text-fg-secondary">{label}</Text>
      <Numeric
        text={compactUsd(value, useLanguage())}
        weight="semibold"
        numberOfLines={1}
        adjustsFontSizeToFit
        minimumFontScale={0.82}
        className="text-[14px] leading-[20px]"
      />
    </Box>
  );
}

function ContractLine({ contract }: { contract: string }) {
  const t = useT();
  // Stays true after the first successful copy, so the check mark remains until the component
  // unmounts.
  const [isCopied, setIsCopied] = useState(false);
  // Copies the whole contract, though the line shows it shortened. The mark appears only once the
  // write has resolved; a failure goes to captureError and leaves the copy icon in place. As both
  // outcomes are handled here, the press handler can drop the promise.
  const copy = () =>
    clipboard.write(contract).then(
      () => setIsCopied(true),
      (error) => captureError(error, { operation: 'copy_meme_contract' }),
    );
  return (
    <Box className="flex-row flex-wrap items-center justify-between gap-x-[12px]">
      <Text className="text-[12px] leading-[17px] text-fg-secondary">{t('meme.contract')}</Text>
      <Pressable
        accessibilityLabel={t(isCopied ? 'common.copied' : 'meme.copyContract')}
        hitSlop={8}
        onPress={() => void copy()}
        className="min-h-[32px] flex-row items-center gap-[6px] active:opacity-70"
      >
        <Text className="text-[12px] font-medium leading-[17px] text-fg-primary">
          {formatAddress(contract, 8, 6)}
        </Text>
        <Icon as={isCopied ? Check : Copy} size={14} className="text-brand-accent" />
      </Pressable>
    </Box>
  );
}
