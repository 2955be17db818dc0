/*
 * Stacks an icon on a rounded tile over an optional line of text, both centred.
 */
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { cn } from '@/ui/toolkit/cn';
import { Icon, type IconGlyph } from '@/ui/toolkit/Icon';

export interface EmptyListProps {
  /**
   * When missing or empty, the icon tile stands alone.
   */
  text?: string;
  className?: string;
}

interface EmptyStateProps extends EmptyListProps {
  /**
   * Kept out of `EmptyListProps`, so callers of the wrappers that fix an icon aren't offered one.
   */
  icon: IconGlyph;
}

/** Fills the place of a list without rows. */
export function EmptyState({ icon, text, className }: EmptyStateProps) {
  return (
    <Box className={cn('items-center justify-center gap-[12px] p-[16px]', className)}>
      <Box className="h-[64px] w-[64px] items-center justify-center rounded-[20px] bg-brand-action-surface">
        <Icon as={icon} size={28} className="text-fg-muted" />
      </Box>
      {text ? <Text className="max-w-[260px] text-center text-fg-secondary">{text}</Text> : null}
    </Box>
  );
}
