/*
 * Draws a controlled search box for token lists: the caller keeps the text and receives each edit
 * unchanged through `onChange`. Trimming and lower-casing are left to `matchesTokenSearch`.
 * Autocorrect and automatic capitals are off because symbols such as "USDT" are not dictionary
 * words.
 */
import Search from 'lucide-react-native/icons/search';
import { useT } from '@/ui/i18n/t';
import { Icon } from '@/ui/toolkit/Icon';
import { Input, InputField } from '@/ui/toolkit/Input';

interface TokenSearchFieldProps {
  value: string;
  onChange: (text: string) => void;
}

export function TokenSearchField({ value, onChange }: TokenSearchFieldProps) {
  const t = useT();
  return (
    <Input className="mx-[16px] my-[12px] pl-[12px]">
      <Icon as={Search} className="text-fg-muted" />
      <InputField
        testID="token-search"
        accessibilityLabel={t('token.searchTokenPlaceholder')}
        placeholder={t('token.searchTokenPlaceholder')}
        value={value}
        onChangeText={onChange}
        autoCorrect={false}
        autoCapitalize="none"
        returnKeyType="search"
      />
    </Input>
  );
}
