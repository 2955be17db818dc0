/*
 * Draws the paying side of the trade: an editable amount, the balance under it and a row of
 * percentage buttons. It keeps no state of its own. Typed text and pressed presets go to the
 * controller, and the amount, balance and selection that come back from it are what is drawn. The
 * frame around them is the one that the receiving side uses too.
 */
import RotateCw from 'lucide-react-native/icons/rotate-cw';
import { useLanguage, useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { cn } from '@/ui/toolkit/cn';
import { Icon } from '@/ui/toolkit/Icon';
import { InputField } from '@/ui/toolkit/Input';
import { Pressable } from '@/ui/toolkit/Pressable';
import type { NativeSwapController } from '../../state/nativeSwapController';
import { describeAmount, NOTHING } from '../swapTexts';
import { AMOUNT_TEXT_STYLE } from './amountTextStyle';
import { LegPanel } from './LegPanel';

interface PayPanelProps {
  swap: NativeSwapController;
  onSelectToken: () => void;
}

export function PayPanel({ swap, onSelectToken }: PayPanelProps) {
  const t = useT();
  // The field is controlled: it shows `swap.amount`, not its own text, so whatever `setAmount`
  // makes of the input is what the user sees. It is locked only while busy; loading leaves it open
  // for typing, unlike the token selector.
  return (
    <LegPanel
      side="src"
      swap={swap}
      onSelectToken={onSelectToken}
      amount={
        <InputField
          testID="swap-amount"
          accessibilityLabel={t('nativeSwap.amount')}
          value={swap.amount}
          onChangeText={swap.setAmount}
          editable={!swap.busy}
          keyboardType="decimal-pad"
          placeholder="0.00"
          autoCorrect={false}
          className="p-0 font-semibold"
          style={AMOUNT_TEXT_STYLE}
        />
      }
    >
      <BalanceLine swap={swap} />
      <PresetRow swap={swap} />
    </LegPanel>
  );
}

function BalanceLine({ swap }: { swap: NativeSwapController }) {
  const t = useT();
  const language = useLanguage();
  const { balance, srcToken, balanceError, balanceNotice } = swap;
  // Compared with null on purpose: a balance of 0n is falsy but known, and has to read as an
  // amount instead of the dash.
  const amount =
    balance === null || !srcToken ? NOTHING : describeAmount(balance, srcToken, language);
  // The error and the notice are independent: the first adds a retry button beside the balance,
  // the second a line below that screen readers announce. The notice is the last part of a
  // translation key, so each value it can take needs a text under `nativeSwap`.
  return (
    <Box>
      <Box className="min-h-[24px] flex-row items-center gap-[6px]">
        <Text testID="swap-balance" className="shrink text-[12px] leading-[17px] text-fg-secondary">
          {`${t('nativeSwap.balance')}: ${amount}`}
        </Text>
        {balanceError ? (
          <Pressable
            accessibilityLabel={t('nativeSwap.retry')}
            hitSlop={10}
            onPress={swap.refreshBalance}
            className="h-[24px] w-[24px] items-center justify-center active:opacity-70"
          >
            <Icon as={RotateCw} size={14} className="text-brand-accent" />
          </Pressable>
        ) : null}
      </Box>
      {balanceNotice ? (
        <Text
          accessibilityLiveRegion="polite"
          className="text-[12px] leading-[17px] text-error-500"
        >
          {t(`nativeSwap.${balanceNotice}`)}
        </Text>
      ) : null}
    </Box>
  );
}

/**
 * The controller decides which presets exist, what each is worth and which one is selected; the
 * row only draws them and reports the percentage pressed, not the value.
 */
function PresetRow({ swap }: { swap: NativeSwapController }) {
  const t = useT();
  const { presetOptions, selectedPreset, applyAmountPreset, busy } = swap;
  // A preset without a value stays visible but disabled. An unselected one keeps a transparent
  // border, so that selecting it does not change its size. The preset of 100 percent reads as the
  // maximum instead of "100%".
  return (
    <Box className="flex-row gap-[8px]">
      {presetOptions.map(({ percent, value }) => {
        const isSelected = percent === selectedPreset;
        return (
          <Pressable
            key={percent}
            testID={`swap-preset-${percent}`}
            aria-selected={isSelected}
            hitSlop={6}
            disabled={busy || value === null}
            onPress={() => applyAmountPreset(percent)}
            className={cn(
              'min-h-[32px] flex-1 items-center justify-center rounded-[10px] border px-[4px] active:opacity-70 disabled:opacity-40',
              isSelected ? 'border-brand-accent' : 'border-transparent',
              'bg-brand-page-bg',
            )}
          >
            <Text
              className={cn(
                'text-center text-[12px] font-semibold leading-[17px]',
                isSelected ? 'text-brand-accent' : 'text-fg-secondary',
              )}
            >
              {percent === 100 ? t('nativeSwap.maxAmount') : `${percent}%`}
            </Text>
          </Pressable>
        );
      })}
    </Box>
  );
}
