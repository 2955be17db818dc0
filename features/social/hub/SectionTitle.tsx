/*
 * Draws a muted section heading; the header role lets screen readers announce it as one.
 */
import { Text } from '@/ui/text/Text';
import { socialHomeStyles } from './socialHomeStyles';

export function SectionTitle({ title }: { title: string }) {
  return (
    <Text
      accessibilityRole="header"
      className="text-fg-muted"
      style={socialHomeStyles.sectionTitle}
    >
      {title}
    </Text>
  );
}
