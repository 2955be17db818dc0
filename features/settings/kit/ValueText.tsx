import { Text } from '@/ui/text/Text';
import { useBrandTokens, useThemeTokenMode } from '@/ui/theme/themeContext';

/** The current value of a setting, at the end of its row. */
export function ValueText({ text, maxWidth }: { text: string; maxWidth: number }) {
  const { primaryBorder, textSecondary } = useBrandTokens();
  const color = useThemeTokenMode() === 'dark' ? textSecondary : primaryBorder;
  return (
    <Text numberOfLines={1} className="text-right font-medium text-sm" style={{ color, maxWidth }}>
      {text}
    </Text>
  );
}
