/*
 * Draws a wrapping row of text buttons, one for each action handed in, and nothing at all for an
 * empty list.
 */
import { View } from 'react-native';
import { Text } from '@/ui/text/Text';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { Pressable } from '@/ui/toolkit/Pressable';

export interface CardAction {
  /**
   * Shown, read out by screen readers and used as the React key, so two actions in one row need
   * different labels.
   */
  readonly label: string;
  /**
   * Gives the label the error colour instead of the secondary one; asking for confirmation is left
   * to `onPress`.
   */
  readonly danger?: boolean;
  readonly onPress: () => void;
}

/** What can be done with the announcement above. */
export function CardActions({ actions }: { actions: readonly CardAction[] }) {
  const { errorAccent } = useBrandTokens();
  const { secondary } = useTextTokens();
  if (actions.length === 0) return null;
  return (
    <View className="flex-row flex-wrap gap-x-[16px] pt-[4px]">
      {actions.map(({ label, danger, onPress }) => (
        <Pressable
          key={label}
          accessibilityLabel={label}
          className="min-h-[44px] justify-center active:opacity-60"
          onPress={onPress}
        >
          <Text
            size="sm"
            className="font-medium"
            style={{ color: danger ? errorAccent : secondary }}
          >
            {label}
          </Text>
        </Pressable>
      ))}
    </View>
  );
}
