/*
 * Fills a screen, or part of one, with a centred message and, as needed, a spinner, icon, title
 * and button. `loading` overrules the rest: it hides the icon and the button even if the caller
 * passes them, so the same props can stay in place during a retry.
 */
import '@/ui/i18n/messages/messagingEntry';
import Info from 'lucide-react-native/icons/info';
import RefreshCw from 'lucide-react-native/icons/refresh-cw';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { cn } from '@/ui/toolkit/cn';
import { Icon, type IconGlyph } from '@/ui/toolkit/Icon';
import { Spinner } from '@/ui/toolkit/Spinner';

interface ImScreenStateProps {
  message: string;
  title?: string;
  /** Shows that something is under way; there is nothing to press then. */
  loading?: boolean;
  /** As high as its content, for a part of a page. */
  compact?: boolean;
  icon?: IconGlyph;
  /**
   * Also brings the default icon; without it `actionLabel` has no effect.
   */
  onRetry?: () => void;
  /** "Try again" by default. */
  actionLabel?: string;
}

/** What a messaging screen shows while it waits, has nothing or has failed. */
export function ImScreenState(props: ImScreenStateProps) {
  const { message, title, loading = false, compact = false, onRetry } = props;
  const t = useT();
  // The caller's icon comes first. `Info` stands in only where a retry is offered, so a plain
  // message has no icon.
  const icon = props.icon ?? (onRetry ? Info : undefined);
  // With `onRetry` and no icon given, this is true at rest and false while loading.
  const hasIcon = !loading && icon !== undefined;
  // A full screen grows with its parent, and with an icon or title is at least 280 high, even
  // where the parent gives no height. A compact one is at least 128 and doesn't grow.
  return (
    <Box
      className={cn(
        'items-center justify-center gap-[16px] p-[24px]',
        compact ? 'min-h-[128px]' : 'flex-1',
        !compact && (hasIcon || title) && 'min-h-[280px]',
      )}
    >
      {loading ? <Spinner size="small" /> : null}
      {hasIcon ? (
        <Box className="h-[64px] w-[64px] items-center justify-center rounded-[20px] bg-brand-action-surface">
          <Icon as={icon} size={28} className="text-fg-muted" />
        </Box>
      ) : null}
      <Box className="max-w-[320px] items-center gap-[8px]">
        {title ? (
          <Text size="lg" accessibilityRole="header" className="text-center font-semibold">
            {title}
          </Text>
        ) : null}
        <Text textBreakStrategy="balanced" className="text-center text-fg-secondary">
          {message}
        </Text>
      </Box>
      {onRetry && !loading ? (
        <AppButton
          variant="outline"
          text={props.actionLabel ?? t('social.retry')}
          leadingIcon={<Icon as={RefreshCw} size="sm" className="text-brand-cancel-text" />}
          className="w-auto px-[24px]"
          onPress={onRetry}
        />
      ) : null}
    </Box>
  );
}
