import { StyleSheet } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { InputField } from '@/ui/toolkit/Input';
import { TOKEN_SEND_AMOUNT_TEXT_STYLE } from './amountTextStyles';

interface SendAmountFieldProps {
  amount: string;
  onChange: (amount: string) => void;
}

/** Takes the keys of a real keyboard, and never opens the one on the screen. */
export function SendAmountField({ amount, onChange }: SendAmountFieldProps) {
  const t = useT();
  const end = amount.length;
  return (
    <Box className="min-w-[24px] max-w-full shrink">
      <Box aria-hidden className="pr-[4px] opacity-0">
        <Text numberOfLines={1} className="font-semibold" style={styles.amount}>
          {amount || '0'}
        </Text>
      </Box>
      {/* As wide as the text under it, so that the symbol follows the last digit. */}
      <InputField
        accessibilityLabel={t('token.send.amount')}
        value={amount}
        onChangeText={onChange}
        placeholder="0"
        autoFocus
        inputMode="none"
        selection={{ start: end, end }}
        autoCapitalize="none"
        autoCorrect={false}
        spellCheck={false}
        className="absolute inset-0 h-full w-full p-0 font-semibold"
        style={styles.amount}
      />
    </Box>
  );
}

const styles = StyleSheet.create({
  amount: {
    ...TOKEN_SEND_AMOUNT_TEXT_STYLE,
    fontVariant: ['tabular-nums'],
    includeFontPadding: false,
  },
});
