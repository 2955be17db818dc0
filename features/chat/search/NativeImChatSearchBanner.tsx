/*
 * Draws a one-row strip: a status text that takes the free width, and beside it a press target
 * that calls `onResumeLatest`. It keeps no state of its own, so the loading flag, the error and
 * the way back all come from the caller.
 */
import '@/ui/i18n/messages/messagingChat';
import { View } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { MIN_TOUCH_TARGET_SIZE } from '@/ui/theme/layout';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Pressable } from '@/ui/toolkit/Pressable';

interface NativeImChatSearchBannerProps {
  loading: boolean;
  error: string | null;
  onResumeLatest: () => void;
}

/** Tells that the chat is open at an old message, and leads back. */
export function NativeImChatSearchBanner(props: NativeImChatSearchBannerProps) {
  const { loading, error, onResumeLatest } = props;
  const t = useT();
  const { cancelSurface, cancelText, textSecondary, warningText } = useBrandTokens();
  // Shown only while `error` is null. An error takes its place even while `loading` is true, and
  // turns the text to the warning colour.
  const state = loading ? t('social.searchLoading') : t('social.messageUpgradeSearchContext');
  return (
    <View
      className="flex-row items-center gap-[8px] px-[12px]"
      style={{ minHeight: MIN_TOUCH_TARGET_SIZE, backgroundColor: cancelSurface }}
    >
      <Text
        className="min-w-0 flex-1"
        style={{ fontSize: 11, lineHeight: 16, color: error ? warningText : textSecondary }}
      >
        {error ?? state}
      </Text>
      <Pressable
        className="shrink-0 justify-center px-[4px] active:opacity-70"
        style={{ minHeight: MIN_TOUCH_TARGET_SIZE }}
        onPress={onResumeLatest}
      >
        <Text style={{ fontSize: 11, lineHeight: 16, fontWeight: '700', color: cancelText }}>
          {t('social.messageUpgradeBackToLatest')}
        </Text>
      </Pressable>
    </View>
  );
}
