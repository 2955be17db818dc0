import { type Ref, useState } from 'react';
import {
  Pressable as PlatformPressable,
  type PressableProps as PlatformPressableProps,
  type StyleProp,
  type View,
  type ViewStyle,
} from 'react-native';
import { pressActions } from './pressActions';

export interface PressableProps extends PlatformPressableProps {
  ref?: Ref<View>;
}

/** A press area with the role of a button. Its style may be a function of the press state. */
export function Pressable(props: PressableProps) {
  const { style, onPressIn, onPressOut, ...rest } = props;
  const [pressed, setPressed] = useState(false);
  // The styling engine merges classes into plain styles only.
  const plainStyle: StyleProp<ViewStyle> = typeof style === 'function' ? style({ pressed }) : style;
  return (
    <PlatformPressable
      accessibilityRole="button"
      {...pressActions(rest.onLongPress)}
      {...rest}
      style={plainStyle}
      onPressIn={(event) => {
        setPressed(true);
        onPressIn?.(event);
      }}
      onPressOut={(event) => {
        setPressed(false);
        onPressOut?.(event);
      }}
    />
  );
}
