import { useT } from '@/ui/i18n/t';
import { useFontScale } from '@/ui/text/fontContexts';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Input, InputField } from '@/ui/toolkit/Input';
import { Pressable } from '@/ui/toolkit/Pressable';
import { useTicketTheme } from '../shared/useTicketTheme';
import { TicketAssetIcon } from '../TicketAssetIcon';

const MAX_LENGTH = 40;
const MIN_HEIGHT = 58;

interface TicketAssetAmountInputProps {
  value: string;
  disabled: boolean;
  onChange: (text: string) => void;
  onMax: () => void;
}

/** How much USDT; the page opens with it. */
export function TicketAssetAmountInput(props: TicketAssetAmountInputProps) {
  const { value, disabled, onChange, onMax } = props;
  const t = useT();
  const { card, accent } = useTicketTheme();
  const minHeight = MIN_HEIGHT * Math.max(useFontScale(), 1);
  return (
    <Box className="gap-[8px]">
      <Text className="text-[15px] font-medium text-fg-primary">{t('ticketTransfer.amount')}</Text>
      <Input
        isDisabled={disabled}
        className="rounded-[16px]"
        style={{ minHeight, backgroundColor: card }}
      >
        <InputField
          accessibilityLabel={t('ticketTransfer.amount')}
          value={value}
          onChangeText={onChange}
          placeholder={t('ticketTransfer.placeholder')}
          keyboardType="decimal-pad"
          returnKeyType="done"
          maxLength={MAX_LENGTH}
          autoCorrect={false}
          autoFocus
        />
        <TicketAssetIcon asset="usdt" size={24} />
        <Text className="pl-[6px] text-fg-primary">USDT</Text>
        <Pressable
          accessibilityLabel={t('ticketTransfer.max')}
          disabled={disabled}
          onPress={onMax}
          className="min-h-[44px] justify-center px-[12px] active:opacity-70"
        >
          <Text className="font-semibold" style={{ color: accent }}>
            {t('ticketTransfer.max')}
          </Text>
        </Pressable>
      </Input>
    </Box>
  );
}
