import Search from 'lucide-react-native/icons/search';
import { useState } from 'react';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import { Input, InputField } from '@/ui/toolkit/Input';
import { Pressable } from '@/ui/toolkit/Pressable';

interface AddressFieldProps {
  /** False for a text that can't be opened. */
  onSubmit: (text: string) => boolean;
}

/** Opens whatever page the user types. */
export function AddressField({ onSubmit }: AddressFieldProps) {
  const t = useT();
  const { errorAccent } = useBrandTokens();
  const [text, setText] = useState('');
  const [isFocused, setIsFocused] = useState(false);
  const [isInvalid, setIsInvalid] = useState(false);
  const submit = () => setIsInvalid(!onSubmit(text));
  return (
    <Box className="gap-[6px]">
      <Input className="rounded-full pl-[14px]" style={isInvalid && { borderColor: errorAccent }}>
        <Icon as={Search} className="text-fg-muted" />
        <InputField
          accessibilityLabel={t('discover.searchPlaceholder')}
          aria-invalid={isInvalid}
          placeholder={t('discover.searchPlaceholder')}
          value={text}
          onChangeText={(typed) => {
            setText(typed);
            setIsInvalid(false);
          }}
          onFocus={() => setIsFocused(true)}
          onBlur={() => setIsFocused(false)}
          onSubmitEditing={submit}
          autoCapitalize="none"
          autoCorrect={false}
          keyboardType="url"
          returnKeyType="go"
        />
        {/* A press on it may take the focus from the field first. */}
        {isFocused || text ? (
          <Pressable
            onPress={submit}
            className="min-h-[44px] justify-center px-[16px] active:opacity-70"
          >
            <Text className="text-base font-semibold text-brand-accent">{t('discover.go')}</Text>
          </Pressable>
        ) : null}
      </Input>
      {isInvalid ? (
        <Text className="px-[14px] text-sm" style={{ color: errorAccent }} role="alert">
          {t('browser.invalidUrl')}
        </Text>
      ) : null}
    </Box>
  );
}
