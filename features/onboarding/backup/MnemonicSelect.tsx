/*
 * Draws one quiz position as a row of word buttons that act as a radio group. The options are
 * drawn once and kept here, while the chosen word belongs to the parent, which gets each tap
 * through onSelect.
 */
import { useState } from 'react';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { cn } from '@/ui/toolkit/cn';
import { Pressable } from '@/ui/toolkit/Pressable';
import { drawQuizOptions } from './drawQuizOptions';

interface MnemonicSelectProps {
  /** The position in the phrase, from 0. */
  index: number;
  mnemonicWords: readonly string[];
  /**
   * Undefined until the question is answered; then no option is marked.
   */
  selectedWord: string | undefined;
  onSelect: (word: string) => void;
}

/** One question of the quiz. */
export function MnemonicSelect(props: MnemonicSelectProps) {
  const { index, mnemonicWords, selectedWord, onSelect } = props;
  const t = useT();
  // The draw is random, so repeating it on each render would move the words under the user's
  // finger. Later changes to the words or the index do not draw again; a new question needs a new
  // key.
  const [options] = useState(() => drawQuizOptions(mnemonicWords, index));
  const label = t('wallet.verifyMnemonicSelectPosition', { position: index + 1 });
  return (
    <Box className="gap-[8px]" accessibilityRole="radiogroup" accessibilityLabel={label}>
      <Text size="sm" className="font-semibold">
        {label}
      </Text>
      <Box className="flex-row gap-[8px]">
        {options.map((word, option) => {
          // Comparing by word is enough because drawQuizOptions never returns the same word twice.
          // That also makes the word usable as the key.
          const isSelected = word === selectedWord;
          return (
            <Pressable
              key={word}
              testID={`verify-option-${index}-${option}`}
              accessibilityRole="radio"
              accessibilityLabel={word}
              aria-checked={isSelected}
              onPress={() => onSelect(word)}
              className={cn(
                'min-h-[48px] min-w-0 flex-1 items-center justify-center rounded-[12px] border-[1.5px] bg-brand-safety-card-surface px-[4px] py-[8px] active:opacity-80',
                isSelected ? 'border-brand-accent' : 'border-brand-safety-card-border',
              )}
            >
              <Text
                size="sm"
                numberOfLines={1}
                adjustsFontSizeToFit
                className="text-center font-semibold"
              >
                {word}
              </Text>
            </Pressable>
          );
        })}
      </Box>
    </Box>
  );
}
