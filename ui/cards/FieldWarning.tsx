/*
 * Shows a warning icon beside a text that has the alert role, so that screen readers can announce
 * it; the text takes the remaining width and wraps instead of overflowing.
 */
import CircleAlert from 'lucide-react-native/icons/circle-alert';
import type { ReactNode } from 'react';
import { Text } from '../text/Text';
import { Box } from '../toolkit/Box';
import { Icon } from '../toolkit/Icon';

/** What is wrong with the text of the field above. */
export function FieldWarning({ children }: { children: ReactNode }) {
  return (
    <Box className="flex-row gap-[6px]">
      <Icon as={CircleAlert} size="sm" className="mt-[2px] text-brand-warning-accent" />
      <Text size="sm" accessibilityRole="alert" className="min-w-0 flex-1 text-fg-secondary">
        {children}
      </Text>
    </Box>
  );
}
