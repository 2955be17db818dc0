/*
 * Draws the receiving side of the trade: the quoted amount as read-only text, with the rate below
 * it. The amount needs a quote, while the rate can also come from the controller's reference, so a
 * rate may stand under a dash.
 */
import { useLanguage, useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { cn } from '@/ui/toolkit/cn';
import { formatSwapAmount } from '../../rules/formatSwapAmount';
import type { NativeSwapController } from '../../state/nativeSwapController';
import { describeRate, NOTHING } from '../swapTexts';
import { AMOUNT_TEXT_STYLE } from './amountTextStyle';
import { LegPanel } from './LegPanel';

interface ReceivePanelProps {
  swap: NativeSwapController;
  onSelectToken: () => void;
}

export function ReceivePanel({ swap, onSelectToken }: ReceivePanelProps) {
  const language = useLanguage();
  const { quote, expired } = swap;
  // An expired quote keeps its amount on show, merely muted, although its minimum turns into a
  // dash. The decimals come from the quote's own token, so the units are scaled by the token that
  // they were quoted in.
  const amount = quote
    ? formatSwapAmount(BigInt(quote.dstAmount), quote.dstToken.decimals, language)
    : NOTHING;
  // A long amount stays on one line and shrinks instead, down to 0.45 of its font size.
  return (
    <LegPanel
      side="dst"
      swap={swap}
      onSelectToken={onSelectToken}
      amount={
        <Text
          testID="swap-receive-amount"
          selectable
          numberOfLines={1}
          adjustsFontSizeToFit
          minimumFontScale={0.45}
          className={cn(
            'flex-1 font-semibold',
            quote && !expired ? 'text-fg-primary' : 'text-fg-muted',
          )}
          style={AMOUNT_TEXT_STYLE}
        >
          {amount}
        </Text>
      }
    >
      <RateLine swap={swap} />
    </LegPanel>
  );
}

function RateLine({ swap }: { swap: NativeSwapController }) {
  const t = useT();
  const language = useLanguage();
  return (
    <Text testID="swap-rate" className="text-[12px] leading-[17px] text-fg-secondary">
      {`${t('nativeSwap.referenceRate')}  ${describeRate(swap, language)}`}
    </Text>
  );
}
