/*
 * Draws a text button that asks its owner for earlier messages. It keeps no state: the label, the
 * dimming and whether it can be pressed all follow from the two flags it is given.
 */
import '@/ui/i18n/messages/messagingChat';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { MIN_TOUCH_TARGET_SIZE } from '@/ui/theme/layout';
import { useTextTokens } from '@/ui/theme/themeContext';
import { Pressable } from '@/ui/toolkit/Pressable';

interface EarlierMessagesButtonProps {
  isLoading: boolean;
  /**
   * When false, the button turns transparent, is hidden from screen readers and can't be pressed,
   * but still takes up its minimum height.
   */
  hasEarlier: boolean;
  onPress: () => void;
}

/** Keeps its place when there is nothing earlier, so that the messages below don't move. */
export function EarlierMessagesButton(props: EarlierMessagesButtonProps) {
  const { isLoading, hasEarlier, onPress } = props;
  const t = useT();
  const { secondary } = useTextTokens();
  return (
    <Pressable
      aria-hidden={!hasEarlier}
      disabled={isLoading || !hasEarlier}
      className="items-center justify-center active:opacity-70"
      style={{ minHeight: MIN_TOUCH_TARGET_SIZE, opacity: hasEarlier ? 1 : 0 }}
      onPress={onPress}
    >
      <Text style={{ color: secondary, fontSize: 11, lineHeight: 16 }}>
        {t(isLoading ? 'social.historyLoadingEarlier' : 'social.historyLoadEarlier')}
      </Text>
    </Pressable>
  );
}
