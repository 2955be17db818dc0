/*
 * Shows an error together with the word for retrying, as one line that is a button as a whole. The
 * live region has a changed message read out without taking the focus.
 */
import '@/ui/i18n/messages/messagingEntry';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Pressable } from '@/ui/toolkit/Pressable';
import { styles } from './socialStyles';

interface SocialErrorRowProps {
  error: string;
  onRetry: () => void;
}

export function SocialErrorRow({ error, onRetry }: SocialErrorRowProps) {
  const t = useT();
  const { errorAccent } = useBrandTokens();
  return (
    <Pressable className="min-h-[44px] justify-center active:opacity-70" onPress={onRetry}>
      <Text aria-live="polite" style={[styles.error, { color: errorAccent }]}>
        {`${error} · ${t('social.retry')}`}
      </Text>
    </Pressable>
  );
}
