/*
 * The platform's spinner in the theme's brand colour, which a `color` among the props replaces.
 */
import { ActivityIndicator, type ActivityIndicatorProps } from 'react-native';
import { useBrandTokens } from '../theme/themeContext';

export function Spinner(props: ActivityIndicatorProps) {
  const brand = useBrandTokens();
  return <ActivityIndicator color={brand.primaryBorder} {...props} />;
}
