/*
 * Lists a room's tools as tiles in a sheet, with the caller's own content below them. The window's
 * width and the font scale decide how many tiles share a row, and each tile calls onClose before
 * it acts.
 */
import type { ReactNode } from 'react';
import { useWindowDimensions, View } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { SheetHeader } from '@/ui/sheet/SheetHeader';
import { SheetShell } from '@/ui/sheet/SheetShell';
import { useFontScale } from '@/ui/text/fontContexts';
import { Text } from '@/ui/text/Text';
import { DescribedControl } from './DescribedControl';
import type { LiveControlId, LiveControlInput } from './liveControlInput';
import { toolControls } from './orderControls';

/** What two tiles take beside their texts, and what the longest words take in both. */
const FRAMES_WIDTH = 202;
const WORDS_WIDTH = 152;

interface LiveToolsSheetProps {
  input: LiveControlInput;
  isOpen: boolean;
  onClose: () => void;
  children: ReactNode;
}

export function LiveToolsSheet({ input, isOpen, onClose, children }: LiveToolsSheetProps) {
  const t = useT();
  const { width } = useWindowDimensions();
  // At font scale 1 two tiles need 202 + 152 = 354, so a width of 360 holds both. At 1.3 they need
  // 399.6, and a width of 390 falls back to one.
  const tilesInRow = width < FRAMES_WIDTH + WORDS_WIDTH * useFontScale() ? 1 : 2;
  // All three must be missing before the note above the tiles appears.
  const onlyListens = !input.canHost && !input.canRequestMic && !input.connected;
  return (
    <SheetShell isOpen={isOpen} onClose={onClose}>
      <SheetHeader title={t('social.liveRoomTools')} onClose={onClose} />
      <View className="gap-[10px] px-[16px] pt-[10px]">
        {onlyListens ? (
          <Text size="sm" className="text-center text-fg-secondary">
            {t('social.liveListenOnly')}
          </Text>
        ) : null}
        {arrangeTiles(toolControls(input), tilesInRow).map((row) => (
          <View key={row[0]} className="flex-row gap-[10px]">
            {row.map((id) => (
              <DescribedControl key={id} id={id} input={input} variant="tile" onBefore={onClose} />
            ))}
          </View>
        ))}
        {children}
      </View>
    </SheetShell>
  );
}

/** Closing the room stands alone. */
function arrangeTiles(
  controls: readonly LiveControlId[],
  inRow: number,
): readonly (readonly LiveControlId[])[] {
  const others = controls.filter((id) => id !== 'close');
  // Only an index that starts a row yields a slice; the others yield an empty array, which flatMap
  // drops. With two in a row, a, b, close, c become [a, b], [c], [close]. No row is empty, so
  // row[0] can serve as its key.
  const rows = others.flatMap((_, index) =>
    index % inRow === 0 ? [others.slice(index, index + inRow)] : [],
  );
  return controls.includes('close') ? [...rows, ['close']] : rows;
}
