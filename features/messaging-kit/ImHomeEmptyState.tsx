/*
 * Stacks an optional icon in a circle, a title, a message and an optional button, all centred. It
 * holds no state and takes its texts ready translated from the caller.
 */
import { AppButton } from '@/ui/buttons/AppButton';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Icon, type IconGlyph } from '@/ui/toolkit/Icon';

interface ImHomeEmptyStateProps {
  /**
   * Without one the circle is left out too, and the title moves up.
   */
  icon?: IconGlyph;
  title: string;
  message: string;
  /** The button shows only with both. */
  actionLabel?: string;
  /**
   * Given without a label it is never called, as no button is drawn; a label alone would otherwise
   * give a button that does nothing.
   */
  onAction?: () => void;
}

/** What a list of messaging's home pages shows while there is nothing in it. */
export function ImHomeEmptyState(props: ImHomeEmptyStateProps) {
  const { icon, title, message, actionLabel, onAction } = props;
  return (
    <Box className="items-center px-[24px] py-[32px]">
      {icon ? (
        <Box className="mb-[14px] h-[56px] w-[56px] items-center justify-center rounded-full bg-brand-cancel-surface">
          <Icon as={icon} size={26} className="text-fg-secondary" />
        </Box>
      ) : null}
      <Text className="text-center text-[15px] leading-[21px] font-semibold">{title}</Text>
      <Text className="mt-[6px] max-w-[280px] text-center text-[13px] leading-[19px] text-fg-muted">
        {message}
      </Text>
      {actionLabel && onAction ? (
        <AppButton
          text={actionLabel}
          className="mt-[20px] w-auto min-w-[152px]"
          onPress={onAction}
        />
      ) : null}
    </Box>
  );
}
