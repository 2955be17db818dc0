/*
 * Draws one reaction that can be chosen, for the short row and the full palette alike. The
 * controller tells whether it is already the user's and whether a change is under way; the press
 * itself goes to `onReact` with the id.
 */
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { rgbaFromHex } from '@/ui/theme/rgb';
import { useBrandTokens, useTextTokens, useThemeTokenMode } from '@/ui/theme/themeContext';
import { Pressable } from '@/ui/toolkit/Pressable';
import type { ImMessageActionSheet } from '../useImMessageActionSheet';

/**
 * Both pickers add a callback of their own to these and pass the rest on to each cell.
 */
export interface ReactionPickerProps {
  controller: ImMessageActionSheet;
  onReact: (id: string) => void;
}

/** Words that stand out among the emoji. */
const WORD_COLORS: Readonly<Record<string, string>> = { '+1': '#DE3B40', OK: '#F57C00' };
const LOUD_WORD = { fontSize: 18, lineHeight: 32, fontStyle: 'italic', fontWeight: '900' } as const;
/** The others would not fit at the size of an emoji. */
const WORD = /^[A-Z]+$/;

export function ReactionCell({ id, controller, onReact }: ReactionPickerProps & { id: string }) {
  const t = useT();
  const { primaryBorder } = useBrandTokens();
  const { primary } = useTextTokens();
  const isDark = useThemeTokenMode() === 'dark';
  // Someone else's reaction with the same id doesn't count: only the user's own marks the cell and
  // turns its label into one for removal.
  const isMine = controller.reactions.some((reaction) => reaction.id === id && reaction.mine);
  // Looked up before the pattern is tried: `OK` is all capitals too, but gets its colour and size
  // 18 instead of 11.
  const wordColor = WORD_COLORS[id];
  return (
    <Pressable
      accessibilityLabel={t(
        isMine ? 'social.messageRemoveReaction' : 'social.messageReactWithEmoji',
        { emoji: id },
      )}
      aria-selected={isMine}
      disabled={controller.isReactionPending(id)}
      className="h-[42px] items-center justify-center rounded-[14px] active:opacity-70"
      style={[
        { width: `${100 / 7}%` },
        isMine && {
          borderWidth: 1,
          borderColor: primary,
          backgroundColor: rgbaFromHex(primaryBorder, isDark ? 0.2 : 0.12),
        },
      ]}
      onPress={() => onReact(id)}
    >
      <Text
        numberOfLines={1}
        style={
          wordColor
            ? { ...LOUD_WORD, color: wordColor }
            : { color: primary, fontSize: WORD.test(id) ? 11 : 26, lineHeight: 32 }
        }
      >
        {id}
      </Text>
    </Pressable>
  );
}
