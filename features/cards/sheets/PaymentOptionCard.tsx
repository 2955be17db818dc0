/*
 * Draws one way to pay as a radio card: chain, amount and asset on top, and the payer's funds
 * below a thin line. It decides nothing about whether those funds are enough; it shows the balance
 * it is given and passes the press on. `Funds` picks between figures, an error text and a spinner
 * by the balance's status.
 */
import Circle from 'lucide-react-native/icons/circle';
import CircleCheck from 'lucide-react-native/icons/circle-check';
import { formatEther, formatUnits } from 'viem';
import { formatSendAvailableBalance } from '@/ui/format/formatAmount';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { Spinner } from '@/ui/toolkit/Spinner';
import { UCardDetailRow } from '../kit/UCardDetailRow';
import { ucardStyles } from '../kit/ucardStyles';
import type { UCardPaymentOption } from '../records/paymentOptions';
import { CHAINS } from './paymentChoice';
import type { UCardPaymentBalance } from './useUCardPaymentBalances';

interface PaymentOptionCardProps {
  option: UCardPaymentOption;
  /**
   * Undefined as long as no balance is known for this option; that is drawn like one still
   * loading.
   */
  balance: UCardPaymentBalance | undefined;
  /**
   * Shown as it comes, without conversion; the asset's name is put after it.
   */
  amount: string;
  selected: boolean;
  /**
   * Used for both the press and the accessibility state, so a screen reader announces what touch
   * allows.
   */
  disabled: boolean;
  onPress: () => void;
}

export function PaymentOptionCard(props: PaymentOptionCardProps) {
  const { option, balance, amount, selected, disabled } = props;
  const brand = useBrandTokens();
  return (
    <Pressable
      accessibilityRole="radio"
      accessibilityState={{ checked: selected, disabled }}
      disabled={disabled}
      onPress={props.onPress}
      className="gap-[12px] rounded-[16px] border p-[16px] active:opacity-80"
      style={{
        borderColor: selected ? brand.primaryBorder : brand.sheetBorder,
        backgroundColor: selected ? brand.optionRecommendedSurface : brand.pageBg,
      }}
    >
      <Box className={ucardStyles.row}>
        <Box className="min-w-0 flex-1 gap-[2px]">
          <Text className={ucardStyles.label}>{CHAINS[option.chainId].name}</Text>
          <Text
            className="text-[18px] font-semibold leading-[26px] text-fg-primary"
            style={{ fontVariant: ['tabular-nums'] }}
          >
            {amount} {option.asset}
          </Text>
        </Box>
        <Icon
          as={selected ? CircleCheck : Circle}
          size="xl"
          className={selected ? 'text-brand-accent' : 'text-fg-muted'}
        />
      </Box>
      <Box
        className="gap-[6px] border-t-hairline pt-[12px]"
        style={{ borderColor: brand.sheetBorder }}
      >
        <Funds option={option} balance={balance} />
      </Box>
    </Pressable>
  );
}

/**
 * Sits inside the pressable card, so a tap on the balances selects the option too.
 */
function Funds({ option, balance }: Pick<PaymentOptionCardProps, 'option' | 'balance'>) {
  const t = useT();
  // The amounts are read only under this status, which is also what lets the type checker accept
  // them.
  if (balance?.status === 'ready') {
    // Moves the decimal point by the token's own number of decimals, without rounding: 1500000n
    // with 6 decimals reads "1.5", and with 18 it would be a tiny fraction. The coin below goes
    // through `formatEther` instead, as ETH and BNB both have 18 decimals.
    const token = formatUnits(balance.tokenBalance, option.tokenDecimals);
    return (
      <>
        <UCardDetailRow
          label={t('ucard.design.balanceAvailable')}
          value={`${token} ${option.asset}`}
        />
        <UCardDetailRow
          label={t('ucard.checkout.gasBalance')}
          value={`${formatSendAvailableBalance(formatEther(balance.nativeBalance))} ${CHAINS[option.chainId].coin}`}
        />
      </>
    );
  }
  // The card can still be selected after a failed read, but `judgePaymentChoice` doesn't let the
  // payer continue without a ready balance.
  if (balance?.status === 'error') {
    return <Text className={ucardStyles.label}>{t('ucard.checkout.balanceUnavailable')}</Text>;
  }
  // Reached by a missing balance as well as by any status other than the two above.
  return (
    <Box className="flex-row items-center gap-[8px]">
      <Spinner size="small" />
      <Text className={ucardStyles.label}>{t('ucard.checkout.loading')}</Text>
    </Box>
  );
}
