/*
 * Draws the phrase as numbered cells, or as many masked ones while it is hidden. PhraseBox works
 * out the grid and passes a word down only when it is revealed, so a masked cell has nothing to
 * leak into its text or its accessibility label.
 */
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';

/**
 * The same for each word, so it does not give away a word's length.
 */
const MASK = '••••';
/** What a locked phrase is drawn as: nobody learns its length before it is open. */
const LOCKED_WORD_COUNT = 12;

interface PhraseBoxProps {
  /** Empty until the wallet is open. */
  words: readonly string[];
  isRevealed: boolean;
}

/** The numbered words in rows of two. */
export function PhraseBox({ words, isRevealed }: PhraseBoxProps) {
  // An empty list has length 0, which falls through to 12 here; with ?? it would stay 0 and draw
  // no cells.
  const cellCount = words.length || LOCKED_WORD_COUNT;
  // Holds the first index of each row: 5 cells give 3 rows starting at 0, 2 and 4, and the filter
  // below drops index 5.
  const rows = Array.from({ length: Math.ceil(cellCount / 2) }, (_, row) => row * 2);
  return (
    <Box
      testID="mnemonic-box"
      className="gap-[8px] rounded-[16px] border border-brand-safety-card-border bg-brand-safety-card-surface p-[12px]"
    >
      {rows.map((first) => (
        <Box key={first} className="flex-row gap-[8px]">
          {[first, first + 1]
            .filter((index) => index < cellCount)
            .map((index) => (
              <WordCell key={index} index={index} word={isRevealed ? words[index] : undefined} />
            ))}
        </Box>
      ))}
    </Box>
  );
}

/**
 * An undefined word means hidden. Index 0 is drawn as 01.
 */
function WordCell({ index, word }: { index: number; word: string | undefined }) {
  const t = useT();
  return (
    <Box
      testID={`mnemonic-cell-${index}`}
      accessible
      accessibilityLabel={`${index + 1}, ${word ?? t('wallet.secretHidden')}`}
      className="min-w-0 flex-1 gap-[2px] rounded-[10px] bg-brand-page-bg px-[12px] py-[8px]"
    >
      <Text size="xs" className="text-fg-muted">
        {String(index + 1).padStart(2, '0')}
      </Text>
      <Text className={word ? 'font-semibold' : 'text-fg-muted'}>{word ?? MASK}</Text>
    </Box>
  );
}
