/*
 * Draws one pressable row for each language code and marks the chosen one. It keeps no selection
 * of its own: a press goes to `onSelect`, and the mark moves once the parent passes a new
 * `selected`.
 */
import Check from 'lucide-react-native/icons/check';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { languageName } from './languageName';

interface LanguageListProps {
  /** May hold "auto". */
  languages: readonly string[];
  selected: string;
  onSelect: (language: string) => void;
}

export function LanguageList({ languages, selected, onSelect }: LanguageListProps) {
  const t = useT();
  const { actionSurface, primaryBorder } = useBrandTokens();
  // The codes are the React keys, so `languages` must not hold one twice.
  return languages.map((language) => {
    // An empty `selected`, as before a target is known, marks no row.
    const isSelected = language === selected;
    return (
      <Pressable
        key={language}
        aria-selected={isSelected}
        className="min-h-[52px] flex-row items-center gap-[12px] rounded-[12px] px-[14px] active:opacity-70"
        style={isSelected && { backgroundColor: actionSurface }}
        onPress={() => onSelect(language)}
      >
        <Text className="flex-1">
          {language === 'auto' ? t('messageTranslation.auto') : languageName(language, t)}
        </Text>
        {isSelected ? <Icon as={Check} size={18} color={primaryBorder} /> : null}
      </Pressable>
    );
  });
}
