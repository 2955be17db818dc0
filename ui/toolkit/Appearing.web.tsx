import { View, type ViewProps, type ViewStyle } from 'react-native';

/** Keyframes, which the browser draws without the animation library: the start does without it. */
const FADE = appear(160, { opacity: 0 });
const DROP = appear(180, { opacity: 0, transform: 'translateY(-25px)' });

export function FadingView({ style, ...props }: ViewProps) {
  return <View style={[FADE, style]} {...props} />;
}

export function DroppingView({ style, ...props }: ViewProps) {
  return <View style={[DROP, style]} {...props} />;
}

function appear(milliseconds: number, from: object): ViewStyle {
  const style = { animationKeyframes: { from }, animationDuration: `${milliseconds}ms` };
  return style as ViewStyle;
}
