/*
 * Stacks the paying panel over the receiving one, with the reverse button on the line between
 * them. Both panels get the same controller, and each adds its side to the shared token callback,
 * so the parent learns which token is to be chosen.
 */
import { useT } from '@/ui/i18n/t';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import type { NativeSwapController, SwapSide } from '../../state/nativeSwapController';
import { SwapReverseButton } from '../SwapReverseButton';
import { PayPanel } from './PayPanel';
import { ReceivePanel } from './ReceivePanel';

interface TradeSurfaceProps {
  swap: NativeSwapController;
  onSelectToken: (side: SwapSide) => void;
}

/** What is paid and what is received. */
export function TradeSurface({ swap, onSelectToken }: TradeSurfaceProps) {
  const t = useT();
  const brand = useBrandTokens();
  // One element drawn on both sides of the button; React elements are plain descriptions and may
  // be placed more than once.
  const line = <Box className="h-px flex-1" style={{ backgroundColor: brand.sheetBorder }} />;
  return (
    <Box className="rounded-[16px] bg-brand-action-surface">
      <PayPanel swap={swap} onSelectToken={() => onSelectToken('src')} />
      <Box className="flex-row items-center px-[14px]">
        {line}
        <SwapReverseButton
          label={t('nativeSwap.reverseTokens')}
          disabled={swap.busy || !swap.srcToken || !swap.dstToken}
          onReverse={swap.reverseTokens}
        />
        {line}
      </Box>
      <ReceivePanel swap={swap} onSelectToken={() => onSelectToken('dst')} />
    </Box>
  );
}
