/*
 * Draws live categories as wrapping chips that behave as one radio group. The caller holds the
 * choice: a press only reports an id through onChange, and the chip changes its look once that id
 * comes back as value. Labels follow the user's language.
 */
import '@/ui/i18n/messages/liveCategories';
import { View } from 'react-native';
import { type ImLiveCategory, liveCategoryName } from '@/im/model/live/liveCategories';
import { useLanguage, useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { cn } from '@/ui/toolkit/cn';
import { Pressable } from '@/ui/toolkit/Pressable';

interface NativeImLiveCategoryPickerProps {
  categories: readonly ImLiveCategory[];
  /** Begins with "all", whose id is empty. */
  includeAll?: boolean;
  /**
   * An id that belongs to no chip leaves the whole group unchecked.
   */
  value: string;
  onChange: (categoryId: string) => void;
}

export function NativeImLiveCategoryPicker(props: NativeImLiveCategoryPickerProps) {
  const { categories, includeAll = false, value, onChange } = props;
  const t = useT();
  const language = useLanguage();
  // The ids serve both as React keys and for the comparison with value, so they have to be unique.
  // If two chips shared an id, both would look checked.
  const chips = [
    ...(includeAll ? [{ id: '', label: t('social.liveCategoryAll') }] : []),
    ...categories.map((category) => ({
      id: category.id,
      label: liveCategoryName(category, language),
    })),
  ];
  return (
    <View role="radiogroup" className="flex-row flex-wrap gap-[8px]">
      {chips.map(({ id, label }) => (
        <Pressable
          key={id}
          role="radio"
          aria-checked={id === value}
          className={cn(
            'min-h-[44px] justify-center rounded-full border px-[14px] active:opacity-70',
            id === value
              ? 'border-brand-accent bg-brand-accent/10'
              : 'border-transparent bg-brand-action-surface',
          )}
          onPress={() => onChange(id)}
        >
          <Text
            size="sm"
            className={id === value ? 'font-semibold text-brand-accent' : 'text-fg-secondary'}
          >
            {label}
          </Text>
        </Pressable>
      ))}
    </View>
  );
}
