/*
 * Shows a small spinner beside a text while something is under way.
 */
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { Spinner } from '@/ui/toolkit/Spinner';

/** Says what the user is waiting for. */
export function WorkingRow({ text }: { text: string }) {
  const { accentHighlight } = useBrandTokens();
  // The polite live region lets a screen reader finish what it is saying before it reads a changed
  // text; shrink lets a long text wrap beside the spinner.
  return (
    <Box className="min-h-[44px] flex-row items-center justify-center gap-[10px]">
      <Spinner size="small" color={accentHighlight} />
      <Text
        accessibilityLiveRegion="polite"
        className="shrink text-[13px] leading-[19px] text-fg-secondary"
      >
        {text}
      </Text>
    </Box>
  );
}
