/*
 * Draws one numbered field for a word of a recovery phrase. The parent owns the word and the
 * verdict on it, and each edit goes back through onChange exactly as typed. Text with several
 * words therefore arrives in a single call, and splitting it is up to the parent.
 */
import { StyleSheet, TextInput } from 'react-native';
import { useFontScale } from '@/ui/text/fontContexts';
import { getFontFaceStyle, PlexScansWeightMap } from '@/ui/text/fontFaces';
import { Text } from '@/ui/text/Text';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { SECRET_KEYBOARD } from './secretKeyboard';

interface MnemonicCellProps {
  /** From 1. */
  position: number;
  value: string;
  /**
   * Colours the border and the word, but doesn't stop further typing.
   */
  isWrong: boolean;
  onChange: (text: string) => void;
}

export function MnemonicCell({ position, value, isWrong, onChange }: MnemonicCellProps) {
  const brand = useBrandTokens();
  const text = useTextTokens();
  // The field has its own font scaling switched off, so the scale is applied once, here: at 1.25,
  // 15 becomes 18.75 and is rounded to 19. With both in force the text would grow twice.
  const fontSize = Math.round(15 * useFontScale());
  return (
    <Box
      className="min-h-[44px] flex-1 flex-row items-center gap-[8px] rounded-[12px] border bg-brand-action-surface px-[10px]"
      style={{ borderColor: isWrong ? brand.errorAccent : brand.safetyCardBorder }}
    >
      <Text size="xs" className="text-fg-muted">
        {String(position).padStart(2, '0')}
      </Text>
      <TextInput
        accessibilityLabel={`mnemonic-${position}`}
        value={value}
        onChangeText={onChange}
        {...SECRET_KEYBOARD}
        selectionColor={brand.primaryBorder}
        allowFontScaling={false}
        className="min-w-0 flex-1 web:outline-none"
        style={[styles.word, { fontSize, color: isWrong ? brand.errorAccent : text.primary }]}
      />
    </Box>
  );
}

const styles = StyleSheet.create({
  word: { ...getFontFaceStyle(PlexScansWeightMap.medium, '500'), paddingVertical: 8 },
});
