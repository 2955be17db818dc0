/*
 * Draws the reactions to a message as a wrapping row of chips, each with its emoji and count. The
 * chips hold no state: a press reports the id, and the new counts come back through the props.
 */
import '@/ui/i18n/messages/messageCards';
import { View } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { rgbaFromHex } from '@/ui/theme/rgb';
import { useBrandTokens, useThemeTokenMode } from '@/ui/theme/themeContext';
import { Pressable } from '@/ui/toolkit/Pressable';
import { type ImMessageReaction, shownReactions } from '../actions/reactionSummaries';

interface ReactionChipsProps {
  reactions: readonly ImMessageReaction[];
  /**
   * Moves the chips to the right edge, under the user's own bubble.
   */
  isOwn: boolean;
  /** Left out where the user may not react. */
  onReact?: (id: string) => void;
}

/** Stand under a message; a press joins in, or takes the user's own reaction back. */
export function ReactionChips({ reactions, isOwn, onReact }: ReactionChipsProps) {
  const t = useT();
  const { actionSurface, primaryBorder, cancelText } = useBrandTokens();
  const isDark = useThemeTokenMode() === 'dark';
  // Marks the chips that the user has joined; the dark theme gets a stronger tint, 0.2 against
  // 0.12.
  const ownSurface = rgbaFromHex(primaryBorder, isDark ? 0.2 : 0.12);
  // The id is both the emoji shown and the key, so it must occur once in the list. Adding and
  // taking back call the same handler with the same id, so the caller has to tell them apart.
  // Without a handler the chips stay visible but are disabled and read as text. The others have a
  // transparent border, so a chip keeps its size when it is joined.
  return (
    <View
      className="flex-row flex-wrap gap-[6px] pt-[2px]"
      style={isOwn && { justifyContent: 'flex-end' }}
    >
      {shownReactions(reactions).map(({ id, count, mine }) => (
        <Pressable
          key={id}
          accessibilityLabel={t(
            mine ? 'social.messageReactionRemove' : 'social.messageReactionAdd',
            { emoji: id, count },
          )}
          accessibilityRole={onReact ? 'button' : 'text'}
          disabled={!onReact}
          aria-selected={mine}
          hitSlop={6}
          className="min-h-[30px] flex-row items-center gap-[4px] rounded-full border px-[10px] active:opacity-70"
          style={{
            backgroundColor: mine ? ownSurface : actionSurface,
            borderColor: mine ? primaryBorder : 'transparent',
          }}
          onPress={() => onReact?.(id)}
        >
          <Text size="sm">{id}</Text>
          <Text size="sm" style={mine && { color: cancelText }}>
            {`+${count}`}
          </Text>
        </Pressable>
      ))}
    </View>
  );
}
