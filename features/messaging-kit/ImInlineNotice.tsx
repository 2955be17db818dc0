/*
 * Shows an icon and a message in a tinted row, which becomes one large button when there is
 * something to retry. Both forms share the same content and `ROW`, and differ in height, padding
 * and the added retry label.
 */
import '@/ui/i18n/messages/messagingEntry';
import Info from 'lucide-react-native/icons/info';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { Icon, type IconGlyph } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';

interface ImInlineNoticeProps {
  message: string;
  icon?: IconGlyph;
  /** Screen readers come to it in its place, and don't call it out. */
  isQuiet?: boolean;
  /** Makes the whole notice a button. */
  onRetry?: () => void;
}

/**
 * What both forms have in common; heights are left out because the button is at least 44 high and
 * the plain row 40.
 */
const ROW = 'mx-[16px] my-[6px] flex-row items-center gap-[10px] rounded-[12px] px-[12px]';

/** A short message among other content. */
export function ImInlineNotice(props: ImInlineNoticeProps) {
  const { message, icon = Info, isQuiet = false, onRetry } = props;
  const t = useT();
  const { warningText } = useBrandTokens();
  const content = (
    <>
      <Icon as={icon} size={16} color={warningText} />
      <Text
        role={isQuiet ? undefined : 'alert'}
        size="sm"
        textBreakStrategy="balanced"
        className="min-w-0 flex-1 text-fg-secondary"
      >
        {message}
      </Text>
    </>
  );
  if (!onRetry) {
    return <Box className={`${ROW} min-h-[40px] bg-brand-action-surface py-[8px]`}>{content}</Box>;
  }
  // Used twice, as visible text and in the accessibility label. That label stands for the whole
  // button, so it has to repeat the message as well.
  const label = t('social.retry');
  return (
    <Pressable
      accessibilityLabel={`${message} · ${label}`}
      className={`${ROW} min-h-[44px] bg-brand-action-surface py-[10px] active:opacity-70`}
      onPress={onRetry}
    >
      {content}
      <Text size="sm" className="shrink-0 font-semibold text-brand-accent">
        {label}
      </Text>
    </Pressable>
  );
}
