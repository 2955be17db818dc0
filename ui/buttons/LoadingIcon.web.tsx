/*
 * Spins the same glyph on the web with an animation class; the native props are imported as a type
 * only, so this import does not pull in Reanimated.
 */
import LoaderCircle from 'lucide-react-native/icons/loader-circle';
import { useTextTokens } from '../theme/themeContext';
import { Box } from '../toolkit/Box';
import type { LoadingIconProps } from './LoadingIcon';

export function LoadingIcon({ size = 24, color }: LoadingIconProps) {
  const text = useTextTokens();
  return (
    <Box aria-hidden className="animate-spin" style={{ width: size, height: size }}>
      <LoaderCircle size={size} color={color ?? text.primary} />
    </Box>
  );
}
