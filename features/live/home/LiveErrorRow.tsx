/*
 * Shows an error in one row with a retry button beside it, and leaves both the wording and the
 * retrying to the caller.
 */
import '@/ui/i18n/messages/messagingEntry';
import CircleAlert from 'lucide-react-native/icons/circle-alert';
import { View } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';

interface LiveErrorRowProps {
  /**
   * Shown as it is, so it must already be text for the user. Anything beyond two lines is cut off.
   */
  error: string;
  /**
   * The button is not disabled during a retry, so the caller has to cope with repeated presses.
   */
  onRetry: () => void;
}

export function LiveErrorRow({ error, onRetry }: LiveErrorRowProps) {
  const t = useT();
  const { errorAccent } = useBrandTokens();
  return (
    <View className="flex-row items-center gap-[8px] px-[16px]">
      <Icon as={CircleAlert} size={16} color={errorAccent} />
      <Text
        role="alert"
        size="sm"
        numberOfLines={2}
        className="min-w-0 flex-1"
        style={{ color: errorAccent }}
      >
        {error}
      </Text>
      <Pressable
        className="min-h-[44px] min-w-[44px] items-center justify-center active:opacity-70"
        onPress={onRetry}
      >
        <Text size="sm" className="font-semibold text-brand-accent">
          {t('social.retry')}
        </Text>
      </Pressable>
    </View>
  );
}
