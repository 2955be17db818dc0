/*
 * Draws one of two pictures by the mode of the theme. `source` comes after the spread props, so
 * none of them can replace the choice.
 */
import { Image, type ImageProps } from 'react-native';
import { useThemeTokenMode } from '../theme/themeContext';

interface ThemedImageProps extends Omit<ImageProps, 'source' | 'src'> {
  lightSource: ImageProps['source'];
  darkSource: ImageProps['source'];
}

export function ThemedImage({ lightSource, darkSource, ...props }: ThemedImageProps) {
  const mode = useThemeTokenMode();
  return <Image {...props} source={mode === 'dark' ? darkSource : lightSource} />;
}
