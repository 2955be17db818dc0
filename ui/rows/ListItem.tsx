/*
 * Lays out a row: an optional leading part, a title over a subtitle, and an optional trailing
 * part, with the middle taking the room left over. The content is built once and then wrapped, in
 * a pressable if there is an `onPress` and in a plain box otherwise. The caller's style is scaled
 * with the text on the way, so its sizes are meant for the standard text size.
 */
import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { useFontScale } from '../text/fontContexts';
import { Text } from '../text/Text';
import { MIN_TOUCH_TARGET_SIZE } from '../theme/layout';
import { Box } from '../toolkit/Box';
import { cn } from '../toolkit/cn';
import { Pressable } from '../toolkit/Pressable';
import { scaleRowStyle } from './scaleRowStyle';

export const LIST_ITEM_ROW_CLASS = 'w-full flex-row items-center justify-between py-4';
export const LIST_ITEM_SEPARATOR =
  'border-b border-brand-safety-card-border/60 dark:border-brand-safety-card-border/40';

interface ListItemProps {
  leading?: ReactNode;
  /**
   * A string gets the default text style; a node is drawn as given.
   */
  title: ReactNode;
  subtitle?: ReactNode;
  trailing?: ReactNode;
  /**
   * Without it, `disabled`, the accessibility label and the aria states have no effect.
   */
  onPress?: () => void;
  disabled?: boolean;
  separator?: boolean;
  className?: string;
  style?: StyleProp<ViewStyle>;
  accessibilityLabel?: string;
  'aria-selected'?: boolean;
  'aria-expanded'?: boolean;
  testID?: string;
}

export function ListItem(props: ListItemProps) {
  const { leading, title, subtitle, trailing, onPress, disabled, separator = false } = props;
  const fontScale = useFontScale();
  // An empty subtitle becomes null, because React Native doesn't allow a bare string outside a
  // `Text`.
  const row = (
    <Box
      className={cn(LIST_ITEM_ROW_CLASS, separator && LIST_ITEM_SEPARATOR, props.className)}
      style={scaleRowStyle(props.style, fontScale)}
    >
      {leading ? <Box className="mr-3 shrink-0">{leading}</Box> : null}
      <Box className="min-w-0 flex-1 gap-1">
        {typeof title === 'string' ? <Text className="font-medium">{title}</Text> : title}
        {typeof subtitle === 'string' && subtitle ? (
          <Text size="sm" className="text-fg-muted">
            {subtitle}
          </Text>
        ) : (
          subtitle || null
        )}
      </Box>
      {trailing ? <Box className="ml-3 shrink-0">{trailing}</Box> : null}
    </Box>
  );
  if (!onPress) {
    return (
      <Box className="w-full" testID={props.testID}>
        {row}
      </Box>
    );
  }
  // The minimum height keeps a row with little content large enough to press, and the row is
  // centred in it.
  return (
    <Pressable
      testID={props.testID}
      accessibilityLabel={props.accessibilityLabel}
      aria-selected={props['aria-selected']}
      aria-expanded={props['aria-expanded']}
      disabled={disabled}
      onPress={onPress}
      className="w-full justify-center active:opacity-70"
      style={{ minHeight: MIN_TOUCH_TARGET_SIZE }}
    >
      {row}
    </Pressable>
  );
}
