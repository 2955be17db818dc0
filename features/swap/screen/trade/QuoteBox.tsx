/*
 * Shows the slippage choice together with the minimum and the remaining time of the quote. A
 * preset is written to the controller at once, while the custom choice only calls back to the
 * parent, which has to collect the value. The countdown sits in a component of its own, so its
 * ticking does not redraw the choices.
 */
import { useLanguage, useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import type { NativeSwapController } from '../../state/nativeSwapController';
import { useQuoteSeconds } from '../../state/useQuoteSeconds';
import { Choices } from '../Choices';
import { SwapDetailRow } from '../SwapDetailRow';
import { SLIPPAGE_PRESETS, slippagePercent } from '../slippage';
import { describeMinimum, formatCountdown, NOTHING } from '../swapTexts';

interface QuoteBoxProps {
  swap: NativeSwapController;
  onCustomSlippage: () => void;
}

/** How far the price may move, and what the quote is worth. */
export function QuoteBox({ swap, onCustomSlippage }: QuoteBoxProps) {
  const t = useT();
  const language = useLanguage();
  const brand = useBrandTokens();
  return (
    <Box className="gap-[12px] rounded-[16px] bg-brand-action-surface p-[14px]">
      <Text className="text-[13px] leading-[19px] text-fg-secondary">
        {t('nativeSwap.slippage')}
      </Text>
      <SlippageChoices swap={swap} onCustomSlippage={onCustomSlippage} />
      <Box className="h-px" style={{ backgroundColor: brand.sheetBorder }} />
      <SwapDetailRow label={t('meme.estimatedMinimum')} value={describeMinimum(swap, language)} />
      <QuoteValidity swap={swap} />
    </Box>
  );
}

function SlippageChoices({ swap, onCustomSlippage }: QuoteBoxProps) {
  const t = useT();
  const { slippageBps, setSlippageBps, busy } = swap;
  // Undefined for a custom tolerance. The tests below go by truthiness, which works because no
  // preset is 0.
  const preset = SLIPPAGE_PRESETS.find((basisPoints) => basisPoints === slippageBps);
  const options = SLIPPAGE_PRESETS.map((basisPoints) => ({
    id: String(basisPoints),
    label: `${slippagePercent(basisPoints)}%`,
  }));
  // With 100 selected, the custom choice carries its general label; with 75, which is no preset,
  // it reads "0.75%" and is the selected one.
  const customLabel = preset ? t('nativeSwap.customSlippage') : `${slippagePercent(slippageBps)}%`;
  // Choices are identified by text, so a preset travels as "50" and is turned back into the number
  // 50 here.
  return (
    <Choices
      options={[...options, { id: 'custom', label: customLabel }]}
      value={preset ? String(preset) : 'custom'}
      disabled={busy}
      onChange={(id) => (id === 'custom' ? onCustomSlippage() : setSlippageBps(Number(id)))}
    />
  );
}

/** The only line that is drawn anew with every second. */
function QuoteValidity({
  swap: { quote, expired, quoteDeadline },
}: {
  swap: NativeSwapController;
}) {
  const t = useT();
  // Runs even without a quote, because hooks must be called in the same order on every render.
  const seconds = useQuoteSeconds(quoteDeadline);
  const left = expired ? t('nativeSwap.quoteExpired') : formatCountdown(seconds);
  // A missing quote goes before expiry: without one the line shows the dash, whatever `expired`
  // says.
  return <SwapDetailRow label={t('nativeSwap.quoteValidity')} value={quote ? left : NOTHING} />;
}
