import { useT } from '@/ui/i18n/t';
import { useFontScale } from '@/ui/text/fontContexts';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { Input, InputField } from '@/ui/toolkit/Input';

const MAX_LENGTH = 128;

interface RecipientFieldProps {
  /** Of the transfer under way: that one can't be changed. */
  locked: string | undefined;
  value: string;
  isInvalid: boolean;
  disabled: boolean;
  onChange: (text: string) => void;
  onDone: () => void;
}

export function RecipientField(props: RecipientFieldProps) {
  const { locked, value, isInvalid, disabled, onChange, onDone } = props;
  const t = useT();
  const scale = useFontScale();
  const { errorAccent } = useBrandTokens();
  const label = t('ticketBoxTransfer.recipient');
  return (
    <Box className="gap-[8px]">
      <Text className="text-[13px] leading-[18px] text-fg-secondary">{label}</Text>
      {locked ? (
        <Text selectable className="text-[14px] font-medium leading-[20px] text-fg-primary">
          {locked}
        </Text>
      ) : (
        <Input
          isDisabled={disabled}
          style={[
            { height: Math.max(80, 72 * scale) },
            isInvalid ? { borderColor: errorAccent } : null,
          ]}
        >
          <InputField
            accessibilityLabel={label}
            value={value}
            onChangeText={onChange}
            placeholder={t('ticketBoxTransfer.placeholder')}
            multiline
            // The return key asks for the preview: an address has no second line.
            blurOnSubmit
            returnKeyType="done"
            onSubmitEditing={onDone}
            maxLength={MAX_LENGTH}
            autoCapitalize="none"
            autoCorrect={false}
            spellCheck={false}
            textAlignVertical="top"
            className="py-[10px]"
            style={{ fontSize: 14, lineHeight: 22 }}
          />
        </Input>
      )}
      {isInvalid ? (
        <Text role="alert" size="xs" style={{ color: errorAccent }}>
          {t('ticketBoxTransfer.invalidAddress')}
        </Text>
      ) : null}
      <Text size="xs" className="text-fg-secondary">
        {t(locked ? 'ticketBoxTransfer.locked' : 'ticketBoxTransfer.recipientHint')}
      </Text>
    </Box>
  );
}
