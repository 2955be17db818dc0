import { Switch as PlatformSwitch, type SwitchProps as PlatformSwitchProps } from 'react-native';
import { useBrandTokens } from '../theme/themeContext';

interface SwitchProps extends PlatformSwitchProps {
  accessibilityLabel: string;
}

/** The system's own switch, in the app's colours unless a caller gives others. */
export function Switch(props: SwitchProps) {
  const { primaryBorder, disabledSurface, onGradient } = useBrandTokens();
  const thumbColor = props.thumbColor ?? onGradient;
  // Browsers know the thumb of a switch that is on by a name of its own.
  const browserColors = { activeThumbColor: thumbColor };
  return (
    <PlatformSwitch
      trackColor={{ true: primaryBorder, false: disabledSurface }}
      {...browserColors}
      {...props}
      thumbColor={thumbColor}
      style={[props.style, props.disabled && { opacity: 0.45 }]}
    />
  );
}
