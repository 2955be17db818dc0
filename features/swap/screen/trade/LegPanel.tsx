/*
 * Lays out one side of the trade: caption and token actions on top, amount and token selector
 * below, then whatever the caller adds. The side picks both the controller's token and the texts.
 * The amount comes in as an element, so an input and a plain text can share the same frame.
 */
import type { ReactNode } from 'react';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import type { NativeSwapController, SwapSide } from '../../state/nativeSwapController';
import { SwapLegActions } from './SwapLegActions';
import { SwapTokenSelect } from './SwapTokenSelect';

interface LegPanelProps {
  side: SwapSide;
  swap: NativeSwapController;
  onSelectToken: () => void;
  amount: ReactNode;
  /** Below the amount. */
  children?: ReactNode;
}

/**
 * Keyed by side, so that a side indexes it directly; `as const` keeps the keys as literal types
 * instead of widening them to string.
 */
const TEXTS = {
  src: { caption: 'nativeSwap.pay', select: 'nativeSwap.selectPayToken' },
  dst: { caption: 'nativeSwap.receive', select: 'nativeSwap.selectReceiveToken' },
} as const;

/** One of the two tokens with its amount. */
export function LegPanel({ side, swap, onSelectToken, amount, children }: LegPanelProps) {
  const t = useT();
  const { network } = swap;
  // Null while nothing is selected: the actions then draw nothing and the selector shows its
  // placeholder.
  const token = side === 'src' ? swap.srcToken : swap.dstToken;
  // The selector is locked while a swap is busy, while data loads and whenever `unavailable` holds
  // a reason.
  return (
    <Box className="gap-[8px] p-[14px]">
      <Box className="min-h-[28px] flex-row items-center justify-between gap-[12px]">
        <Text className="text-[13px] font-medium leading-[18px] text-fg-secondary">
          {t(TEXTS[side].caption)}
        </Text>
        <SwapLegActions token={token} network={network} canAdd={swap.canAddToAssets(token)} />
      </Box>
      <Box className="flex-row flex-wrap items-center gap-[10px]">
        {/* Room for six digits of any text size; where there is less, the token moves below. */}
        <Box className="min-w-[9rem] flex-1 flex-row">{amount}</Box>
        <SwapTokenSelect
          testID={`swap-select-${side}`}
          token={token}
          network={network ?? undefined}
          label={t(TEXTS[side].select)}
          placeholder={t('nativeSwap.selectToken')}
          disabled={swap.busy || swap.loading || swap.unavailable !== null}
          onPress={onSelectToken}
        />
      </Box>
      {children}
    </Box>
  );
}
