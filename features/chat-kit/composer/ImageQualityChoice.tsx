/*
 * Offers a standard or an original picture as two radio buttons with a hint below. The caller
 * holds the choice: a press only reports the wanted value, and the mark moves once `original`
 * comes back changed.
 */
import { View } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Pressable } from '@/ui/toolkit/Pressable';

interface ImageQualityChoiceProps {
  original: boolean;
  disabled: boolean;
  onChange: (original: boolean) => void;
}

/**
 * Pairs a message key with the value of `original` that it stands for. With `original` true, the
 * second entry is checked and has the primary border, and a press on the first reports false.
 */
const OPTIONS = [
  ['social.mediaImageStandard', false],
  ['social.mediaImageOriginal', true],
] as const;

export function ImageQualityChoice({ original, disabled, onChange }: ImageQualityChoiceProps) {
  const t = useT();
  const { primaryBorder, sheetBorder } = useBrandTokens();
  return (
    <View className="gap-[6px]">
      <View accessibilityRole="radiogroup" className="flex-row gap-[10px]">
        {OPTIONS.map(([label, isOriginal]) => (
          <Pressable
            key={label}
            accessibilityRole="radio"
            aria-checked={original === isOriginal}
            disabled={disabled}
            className="min-h-[44px] flex-1 items-center justify-center rounded-[12px] border px-[8px] active:opacity-70"
            style={{ borderColor: original === isOriginal ? primaryBorder : sheetBorder }}
            onPress={() => onChange(isOriginal)}
          >
            <Text>{t(label)}</Text>
          </Pressable>
        ))}
      </View>
      <Text size="sm" className="text-fg-muted">
        {t('social.mediaImageOriginalHint')}
      </Text>
    </View>
  );
}
