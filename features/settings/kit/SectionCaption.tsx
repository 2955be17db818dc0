/*
 * A small uppercase, muted line of text that screen readers announce as a header.
 */
import { Text } from '@/ui/text/Text';

/** Names the card under it. */
export function SectionCaption({ children }: { children: string }) {
  return (
    <Text
      accessibilityRole="header"
      className="px-[4px] text-xs font-medium uppercase text-fg-muted"
    >
      {children}
    </Text>
  );
}
