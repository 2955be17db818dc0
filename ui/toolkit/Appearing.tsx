import type { ViewProps } from 'react-native';
import Animated, { FadeIn, FadeInUp, FadeOutUp } from 'react-native-reanimated';

/** Fades in, as dialogs do. */
export function FadingView(props: ViewProps) {
  return <Animated.View entering={FadeIn.duration(160)} {...props} />;
}

/** Comes from above and goes back there, as toasts do. */
export function DroppingView(props: ViewProps) {
  return (
    <Animated.View entering={FadeInUp.duration(180)} exiting={FadeOutUp.duration(140)} {...props} />
  );
}
