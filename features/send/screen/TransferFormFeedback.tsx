/*
 * Draws up to two stacked things for a transfer form: a message, coloured by whether it tells of
 * waiting or of failing, and a retry button that looks like a link. What appears follows from the
 * props alone; the component keeps no state and leaves the retrying to its caller.
 */
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { cn } from '@/ui/toolkit/cn';
import { Pressable } from '@/ui/toolkit/Pressable';

interface TransferFormFeedbackProps {
  message?: string;
  /** The message tells of work in progress, not of a fault. */
  isPending: boolean;
  /**
   * Independent of the message: the button can stand alone, and while isDisabled holds it stays
   * visible but faded.
   */
  canRetry: boolean;
  isDisabled: boolean;
  onRetry: () => void;
}

/** What stands in the way of the transfer, and the way out where there is one. */
export function TransferFormFeedback(props: TransferFormFeedbackProps) {
  const { message, isPending, canRetry, isDisabled, onRetry } = props;
  const t = useT();
  // An empty string counts as no message. Returning null leaves no empty Box behind for the parent
  // to space out.
  if (!message && !canRetry) return null;
  return (
    <Box className="items-start gap-[4px]">
      {message ? (
        <Text
          accessibilityLiveRegion="polite"
          className={cn(
            'text-[12px] font-medium leading-[17px]',
            isPending ? 'text-fg-secondary' : 'text-error-500',
          )}
        >
          {message}
        </Text>
      ) : null}
      {canRetry ? (
        <Pressable
          disabled={isDisabled}
          hitSlop={10}
          onPress={onRetry}
          className={cn(
            'min-h-[24px] justify-center active:opacity-70',
            isDisabled && 'opacity-50',
          )}
        >
          <Text className="text-[13px] font-semibold leading-[18px] text-brand-primary-border">
            {t('token.send.retryFee')}
          </Text>
        </Pressable>
      ) : null}
    </Box>
  );
}
